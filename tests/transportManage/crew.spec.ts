import type { Crew } from '../../src/records/dispatch'
import type { Edition } from '../../src/records/editions'
import { expect, test } from '@playwright/test'
import { searchDriver } from '../../src/mobile/transportManage/drivers'
import { dispatchRecord, firstMissingPart } from '../../src/records/dispatch'

const driver = { driverid: 'D1', drivername: '马力', drivertel: '138' }
const escort = { pkId: 'P1', escortname: '高护', escorttel: '139' }
const trailer = { platenumbe: '青A0371挂' }
const car = { platenumbe: '青A3D021', owner: '丙运', transportCarType: '2', capacity: 9800, backCapacity: 0 }
const ordinary = { ...car, transportCarType: 1 }
const tractor = { ...car, capacity: '0.00' }
const towing = { ...car, backCapacity: '15000' }

/** What is still to be chosen, by edition. */
const cases: [name: string, crew: Crew, missing: Partial<Record<Edition | 'others', string>>][] = [
  ['nothing', {}, { others: 'driver' }],
  ['a driver', { driver }, { morvek: 'car', others: 'escort' }],
  ['a car but no escort', { driver, car }, { morvek: undefined, others: 'escort' }],
  ['an ordinary car but no escort', { driver, car: ordinary }, { belmar: undefined, morvek: undefined, others: 'escort' }],
  ['a tractor unit but no trailer', { driver, escort, car: tractor }, { belmar: 'trailer', others: undefined }],
  ['a towing car but no trailer', { driver, escort, car: towing }, { belmar: 'trailer', others: undefined }],
  ['a tractor unit with its trailer', { driver, escort, car: tractor, trailer }, { others: undefined }],
]

for (const [name, crew, missing] of cases) {
  test(`with ${name} chosen, a dispatch is checked for what is still missing`, () => {
    for (const edition of ['belmar', 'morvek', 'ostrel', 'R37'] as const)
      expect(firstMissingPart(crew, ['driver', 'escort', 'car', 'trailer'], edition), edition).toBe(edition in missing ? missing[edition] : missing.others)
  })
}

test('a dispatch with an ordinary car leaves out the chosen escort in belmar, but not in falden', () => {
  const escortIn = (edition: Edition, car: Crew['car']) => {
    const { escortid, escortname, escorttel } = dispatchRecord({ id: '1', paperno: '66', status: 0 }, { driver, escort, car }, edition)
    return [escortid, escortname, escorttel]
  }
  expect(escortIn('belmar', ordinary)).toEqual(['', '', ''])
  expect(escortIn('belmar', car)).toEqual(['P1', '高护', '139'])
  expect(escortIn('falden', ordinary)).toEqual(['P1', '高护', '139'])
})

test('a search by name finds all drivers of that name, or else lists everyone, similar names first', () => {
  const drivers = ['牛劲', '马力强', '马力', '马力'].map((drivername, index) => ({ drivername, driverid: String(index), drivertel: '' }))
  const searchResult = (name: string) => searchDriver(drivers, name, drivers.filter(({ drivername }) => drivername.includes(name))).map(({ driverid }) => driverid).join('')
  expect([searchResult(''), searchResult('马力'), searchResult('马'), searchResult('欧阳')]).toEqual(['0123', '23', '1230', '0123'])
})

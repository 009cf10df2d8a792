import type { Edition } from '../../src/records/editions'
import { expect, test } from '@playwright/test'
import { createApp } from '../../server/app'
import { medicalLedger } from '../../server/routes/ledgers/medicalLedger'
import { remainingQuantity } from '../../server/routes/plans/planUse'
import { planWasteNamed } from '../../server/routes/plans/requests'
import { system } from './system'

/** A filed manifest has taken 0.086 t from an entry of 0.12 t, and nothing else leaves that entry. */
function hospital(edition: Edition) {
  const standIn = createApp()
  const db = standIn.db(edition)
  const left = () => [medicalLedger(db).find(({ id }) => id === '13003')!.surplus, remainingQuantity(db, planWasteNamed(db, 'PW40011')!)]
  return { ...system(edition, standIn), left, id: '20021' }
}

const crew = { driverid: 'D3101', driveruserid: 'U3101', platenumbe: '青A5Y901', platenumber: '青A5Y901', escortid: '' }

test('filing takes medical waste from the ledger, its pickup from the plan, and a refusal restores both', async () => {
  const { as, left, id, refuse } = hospital('ostrel')
  expect(left()).toEqual(['0.034', 35.906])
  await as('ysqy')('app/tranManifest/updateTranBindByApp', { ...crew, pkId: id })
  expect(await as('ysqy')('app/tranManifest/updateMedicalTranManifest', { manifestid: id })).toMatchObject({ code: '200' })
  expect(left()).toEqual(['0.034', 35.82])
  expect(await refuse(id)).toMatchObject({ code: 200 })
  expect(left()).toEqual(['0.12', 35.906])
})

test('the part that a driver doesn\'t pick up stays in the ledger and in the plan', async () => {
  const { as, left, id } = hospital('morvek')
  expect(await as('13800010001')('app/tranManifest/updateTranBindMKMedical', { ...crew, idList: [id], removenum: '0.05' })).toMatchObject({ code: '200' })
  expect(left()).toEqual(['0.07', 35.856])
})

test('a hospital can\'t file a manifest for more than its own ledger holds', async () => {
  const { as, left } = hospital('belmar')
  const request = as('yfqy')
  const { result: [plan] } = (await request('web/tManageTranplan/tranPlan/1/5', { planType: '2' })).data
  const fileManifest = (accountId: string, outnum: string) => request('web/tBasTranManifest/saveManifest', {
    dataSource: '6',
    planno: plan.planNo,
    enterid: 'E4001',
    jenterid: plan.manageEnterId,
    yenterid: 'E3001',
    wasteList: [{ planwasteid: 'PW40011', wastename: '感染性废物', outnum, wasteChildren: [{ accountId, outNumber: outnum }] }],
  })
  expect(await fileManifest('13003', '0.035')).toMatchObject({ code: 500, message: expect.stringContaining('库存量为0.034') })
  expect(await fileManifest('13006', '0.01')).toMatchObject({ code: 500, message: '所选台账不是本单位的台账' })
  expect(await fileManifest('13003', '0.034')).toMatchObject({ code: 200 })
  expect(left()[0]).toBe('0')
})

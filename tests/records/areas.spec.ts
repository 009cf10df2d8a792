import { expect, test } from '@playwright/test'
import { areaTree } from '../../server/areas'
import { levelsOf, namesOf } from '../../src/records/areas'

test('an area is named only if it belongs to the larger area given before it', () => {
  const names = (...codes: unknown[]) => namesOf(areaTree(), codes)
  expect(names('660000', 660100, '660101')).toEqual(['青岚省', '甲城市', '东湖区'])
  expect(names('660000', '660100', '660201')).toEqual(['青岚省', '甲城市', ''])
  expect(names('660000', '990100', '990101')).toEqual(['青岚省', '', ''])
  expect(names('120000', '660100', '660101')).toEqual(['', '', ''])
})

test('an area code tells its province, city and county', () => {
  expect(['000000', '660000', '660100', '660101'].map(levelsOf)).toEqual([
    ['', '', ''],
    ['660000', '', ''],
    ['660000', '660100', ''],
    ['660000', '660100', '660101'],
  ])
})

import type { Manifest, WasteLine } from '../../../src/records/manifest'
import { expect, test } from '@playwright/test'
import { qrNumberOf } from '../../../src/mobile/tranmanifest/detail/qrNumber'
import { stepsOf } from '../../../src/mobile/tranmanifest/detail/steps'
import { receivedFacts } from '../../../src/mobile/tranmanifest/detail/wasteFacts'
import { isInside, pointsOf } from '../../../src/records/points'
import { linesOf } from '../../../src/ui/card/facts'

test('the QR code of a manifest holds its national or else its provincial number, without leading zeros', () => {
  const cases: [resPaperno: string | null | undefined, paperno: string, code: string][] = [
    ['202666010100020011', '660101202600020011', '202666010100020011'],
    ['', '0066010120260002001100034567', '66010120260002001100034567'],
    [null, '00XN-0012', '00XN-0012'],
  ]
  for (const [resPaperno, paperno, code] of cases)
    expect(qrNumberOf({ resPaperno, paperno })).toBe(code)
})

test('a place is found to be inside or outside a province that has islands and holes', () => {
  const square = (west: number, south: number, side: number) =>
    [[west, south], [west + side, south], [west + side, south + side], [west, south + side]].map(([lng, lat]) => ({ lng, lat }))
  const province = [square(110, 30, 10), square(114, 34, 2), square(122, 31, 1)]
  const cases: [where: string, lng: number, lat: number, inside: boolean][] = [
    ['on the mainland', 111, 31, true],
    ['west of it', 109, 31, false],
    ['in its hole', 115, 35, false],
    ['between mainland and island', 121, 31.5, false],
    ['on the island', 122.5, 31.5, true],
    ['level with a corner', 121, 30, false],
  ]
  for (const [where, lng, lat, inside] of cases)
    expect(isInside({ lng, lat }, province), where).toBe(inside)
})

test('invalid points of a line are left out, and coordinates given as texts are read as numbers', () => {
  expect(pointsOf([null, { lng: '116.5', lat: '39.9' }, { lng: null, lat: null }, { lng: 1e12, lat: 39.9 }, { lng: 116.6, lat: 39.8 }])).toEqual([{ lng: 116.5, lat: 39.9 }, { lng: 116.6, lat: 39.8 }])
  expect(pointsOf(null)).toEqual([])
})

test('a manifest shows the steps that it has taken', () => {
  const times = { createDate: '1日', ltime: '2日', starttime: '3日', arrivetime: '4日', jtime: '5日' }
  const refused = { createDate: '1日', ytime: '2日', ltime: '3日' }
  const cases: [Partial<Manifest>, steps: string][] = [
    [{ ...times, status: 0 }, '填领1日'],
    [{ ...times, status: '2' }, '出库2日 车辆2日 填领1日'],
    [{ ...times, status: 3 }, '运输3日 出库2日 车辆2日 填领1日'],
    [{ ...times, status: '5' }, '办结5日 运输4日 运输3日 出库2日 车辆2日 填领1日'],
    [{ ...times, status: 6 }, '办结5日 运输4日 运输3日 出库2日 车辆2日 填领1日'],
    [{ ...refused, status: 7 }, '出库3日 车辆2日 填领1日'],
  ]
  for (const [manifest, steps] of cases)
    expect(stepsOf(manifest as Manifest).map(({ title, time }) => title.slice(-2) + time).join(' ')).toBe(steps)
})

test('the reception says whether the operator found a major discrepancy', () => {
  const discrepancyText = (discrepancies?: unknown) => new Map(linesOf({ discrepancies } as WasteLine, receivedFacts)).get('是否存在重大差异')
  expect([1, '1', '0', '2'].map(discrepancyText)).toEqual(['否', '否', '是', '是'])
  expect([discrepancyText(''), discrepancyText()]).toEqual(['–', '–'])
})

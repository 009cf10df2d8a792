import type { Edition } from '../../../src/records/editions'
import type { WasteLabel } from '../../../src/records/labels'
import type { LedgerEntry } from '../../../src/records/ledger'
import type { Manifest, WasteLine } from '../../../src/records/manifest'
import { expect, test } from '@playwright/test'
import { labelProblem } from '../../../src/records/labels'
import { parseTransportCode, transportCode } from '../../../src/records/scannedCodes'
import { availableEntryOf, ledgerRequestOf, problemOf as problemOfPicks, totalOf } from '../../../src/ui/ledger/ledgerPicks'
import { isReportedByUser, problemOf } from '../../../src/ui/manifest/handOver'

const oil: WasteLine = { wastename: '废矿物油', wastecode: '900-249-08', outnum: 1.2, containertype: '1', packagenumber: '2', wasteChildren: [{ accountId: '1', outNumber: 1.2 }] }
const handlers = { outPerson: '何仓', transportPerson: '罗运' }

const handOvers: [string | undefined, Partial<Manifest>, ...WasteLine[]][] = [
  [undefined, handlers, oil, { ...oil, packagenumber: '0' }],
  ['请选择要转移出库的废物', handlers],
  ['请输入包装数量', {}, { ...oil, packagenumber: '', containertype: '' }],
  ['请输入正确的包装数量', handlers, { ...oil, packagenumber: '1.5' }],
  ['请输入正确的包装数量', handlers, { ...oil, packagenumber: '2个' }],
  ['请选择包装类型', handlers, { ...oil, containertype: '' }, { ...oil, packagenumber: '' }],
  ['请输入移出量', handlers, oil, { ...oil, outnum: '0' }],
  ['请先【选择】台账明细', {}, { ...oil, wasteChildren: [] }],
  [undefined, handlers, { ...oil, outnum: 0.1234567 }],
  ['请输入立产立清联单正确的移出量', { ...handlers, dataSource: 1 }, { ...oil, outnum: 0.1234567 }],
  ['请输入出库经办人', {}, oil],
  ['请填写运送部门经办人', { outPerson: '何仓' }, oil],
]

test('a hand-over is checked line by line, then its handlers', () => {
  for (const [message, manifest, ...wasteList] of handOvers)
    expect(problemOf({ ...manifest, wasteList }), JSON.stringify(wasteList)).toBe(message)
})

const ledgers: [string, object | undefined, Partial<Manifest>, string | null, Edition][] = [
  ['getAccountList', undefined, { dataSource: '0' }, 'cfqy', 'belmar'],
  ['getAccountList', undefined, { dataSource: '7' }, 'cfqy', 'morvek'],
  ['getCollectAccountList', { paperno: '66' }, { dataSource: 7 }, 'cfqy', 'R37'],
  ['getCollectAccountList', { paperno: '66' }, { dataSource: '8' }, 'cfqy', 'morvek'],
  ['getCollectAccountList', { paperno: '66', manageWarehouseId: 'U1' }, { dataSource: 8 }, null, 'belmar'],
  ['getCollectAccountList', undefined, { dataSource: '0' }, 'jyqy', 'dunmar'],
  ['getBatteryAccountList', undefined, { dataSource: '2' }, 'jyqy', 'falden'],
]

test('the role, the edition and the source of a manifest decide from which ledger its waste is taken', () => {
  for (const [path, params, manifest, role, edition] of ledgers)
    expect(ledgerRequestOf({ paperno: '66', ...manifest } as Manifest, { role, edition, userId: 'U1' })).toEqual({ path: `/accountInbound/${path}`, ...params && { extraParams: params } })
})

test('an entry is offered whole, plus what the manifest had reserved of it, and the total is exact', () => {
  const entry = (xtbh: any, surplus: string) => availableEntryOf({ xtbh, surplus } as LedgerEntry, [{ accountId: '1', outNumber: '0.2' }])
  const entries = [entry(1, '0.1'), entry('2', '0.350025'), entry('3', '1.100000')]
  expect(entries.map(({ outNum }) => outNum)).toEqual([0.3, 0.350025, 1.1])
  expect(totalOf(entries)).toBe(1.750025)
  expect(problemOfPicks(entries, '')).toBeUndefined()
  expect(problemOfPicks([...entries, entry('4', '0')], '请填写出库量')).toBe('请填写出库量')
  expect(problemOfPicks([...entries, entry('5', '0.1234567')], '')).toBe('请输入正确的出库量')
})

test('the user reports a hand-over unless the server does, or it stays within one enterprise', () => {
  const manifest = { dataSource: '8', enterid: 'E1', jenterid: 'E2' } as Manifest
  expect([isReportedByUser(manifest, 'belmar'), isReportedByUser(manifest, 'R37'), isReportedByUser(manifest, 'ostrel')]).toEqual([true, false, false])
  expect(isReportedByUser({ ...manifest, jenterid: 'E1' }, 'belmar')).toBe(false)
  expect(isReportedByUser({ ...manifest, jenterid: 'E1', dataSource: '0' }, 'belmar')).toBe(true)
})

test('a label is refused if repeated or of another waste; some pickers also check its owner and status', () => {
  const waste = { wastename: '废矿物油', wastecode: '900-249-08', enterid: 'E1' }
  const label = { ...waste, enterId: 'E1', status: '1' } as unknown as WasteLabel
  const strict = { isOwn: true, unavailable: { 4: '台账已转移' } }
  const foreign = { ...label, enterId: 'E2', status: '4' }
  expect([
    labelProblem(label, waste, strict, false),
    labelProblem({ ...foreign, wastecode: '900-218-08' }, waste, strict, true),
    labelProblem(foreign, waste, strict, true),
    labelProblem({ ...label, status: '4' }, waste, strict, true),
    labelProblem(label, waste, strict, true),
    labelProblem(foreign, waste, {}, false),
  ]).toEqual([
    undefined,
    '扫码失败！与所选择废物不一致，请确认联单中填领的废物信息',
    '扫码错误，所扫台账不是此企业下的台账',
    '台账已转移',
    '该笔台账已扫码成功，请不要重复扫码',
    undefined,
  ])
})

test('a driver\'s transport code is read with or without its first character', () => {
  const text = transportCode({ paperno: '6601', yunitname: '丙运', platenumbe: '青A3D021' } as Manifest)
  const code = { paperno: '6601', tranunitname: '丙运', platenumber: '青A3D021', drivertel: null }
  expect([text, text.slice(1), `x${text.slice(1)}`].map(parseTransportCode)).toEqual([code, code, code])
  expect(['{"paperno":"6601"}', '6601', '', null].map(parseTransportCode)).toEqual([null, null, null, null])
})

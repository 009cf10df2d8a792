import type { ListParams } from '../../src/mobile/tranmanifest/listRoles'
import type { Edition } from '../../src/records/editions'
import type { Manifest } from '../../src/records/manifest'
import { expect, test } from '@playwright/test'
import { actionsOf, finishScreenOf } from '../../src/mobile/tranmanifest/actions'
import { listSettingsOf } from '../../src/mobile/tranmanifest/listRoles'
import { AppType } from '../../src/shell/settings'

const filed: Manifest = {
  id: '1',
  paperno: '6601',
  resPaperno: '2026',
  status: 0,
  sendstatus: '0',
  dataSource: '0',
  enterid: 'sender',
  jenterid: 'receiver',
  createDate: '2026-03-01 08:00:00',
  planStartTime: '2026-01-01 00:00:00',
}
const unnumbered = { resPaperno: null }
const old = { createDate: '2021-12-31 23:59:58', planStartTime: '2021-01-01 00:00:00' }
const internal = { enterid: 'receiver', dataSource: '8' }

const producer = { role: 'cfqy', query: 'sender' }
const operator = { role: 'jyqy', query: 'receiver' }
const sendingOperator = { role: 'jyqy', query: 'sender', type: 'tranout' }
const carrier = { role: 'ysqy', query: 'carrier' }
const driver = { role: 'sjjd', query: 'driver' }

type Offered = Partial<Record<Edition | 'others', string>>

/** The buttons of a card besides "详情", by edition. */
const cases: [string, Partial<ListParams>, Partial<Manifest>, Offered][] = [
  ['a fill-in that the platform lacks', producer, unnumbered, { others: '重新报送填领联单' }],
  ['a manifest from before 2022, which is handed over without a number', producer, { ...unnumbered, ...old, status: 1 }, { belmar: '', ostrel: '转移出库', others: '重新报送填领联单 转移出库' }],
  ['a fill-in that the platform lacks, for waste cleared as it arises', producer, { ...unnumbered, dataSource: '1' }, { ostrel: '', others: '重新报送填领联单' }],
  ['waste to hand over', producer, { status: 1 }, { others: '转移出库' }],
  ['waste to hand over that is cleared as it arises', producer, { status: '1', dataSource: '1' }, { others: '转移出库' }],
  ['waste to hand over, of a source of the national edition', producer, { status: 1, dataSource: '7' }, { belmar: '转移出库', R37: '转移出库', others: '' }],
  ['waste that an operator sends out', sendingOperator, { status: 1 }, { others: '转移出库' }],
  ['waste of an enterprise whose id is a number', { role: 'cfqy', query: '1001' }, { status: 1, enterid: 1001 as any }, { others: '转移出库' }],
  ['waste that an operator will receive', operator, { status: 1 }, { others: '' }],
  ['a manifest that another operator finishes', sendingOperator, { status: 4, sendstatus: '2' }, { others: '' }],
  ['a hand-over that the platform lacks', producer, { status: 2 }, { ostrel: '', others: '重新报送转移出库' }],
  ['a fill-in of an operator that the platform lacks', sendingOperator, unnumbered, { others: '重新报送填领联单' }],
  ['a hand-over of an operator that the platform lacks', sendingOperator, { status: 2 }, { ostrel: '', others: '重新报送转移出库' }],
  ['a hand-over that the platform lacks, seen by the receiving operator', operator, { status: 2 }, { others: '' }],
  ['waste in transport whose hand-over the platform lacks', operator, { status: 3 }, { ostrel: '', others: '重新报送转移出库' }],
  ['a manifest to dispatch', carrier, {}, { others: '派遣联单' }],
  ['a medical manifest without a number', carrier, { ...unnumbered, dataSource: 6 }, { belmar: '派遣联单', others: '' }],
  ['a manifest to take', driver, {}, { others: '司机接单' }],
  ['a manifest that the platform lacks', driver, unnumbered, { others: '' }],
  ['a start that the platform lacks', carrier, { status: 3, sendstatus: 1 }, { ostrel: '', others: '重新报送开启运输' }],
  ['waste in transport', operator, { status: 3, sendstatus: '5' }, { belmar: '联单办结', others: '' }],
  ['an end that the platform lacks', operator, { status: 4, sendstatus: '5' }, { ostrel: '联单办结', others: '重新报送结束运输' }],
  ['the end of a medical transport that the platform lacks', operator, { status: 4, sendstatus: '5', dataSource: '6' }, { belmar: '重新报送结束运输 联单办结', falden: '联单办结 重新报送结束运输', R37: '联单办结 重新报送结束运输', others: '联单办结' }],
  ['waste to receive', operator, { status: 4, sendstatus: '2' }, { others: '联单办结' }],
  ['waste that a warehouse receives', operator, { status: 4, sendstatus: '2', manageWarehouseId: 'W1' }, { others: '' }],
  ['a finish that the platform lacks', operator, { status: 5, sendstatus: '2' }, { ostrel: '', R37: '', others: '重新报送联单办结' }],
  ['a finished manifest whose start the platform lacks', operator, { status: 5, sendstatus: '1' }, { ostrel: '', others: '重新报送开启运输' }],
  ['a finished manifest whose end the platform lacks', operator, { status: 5, sendstatus: '5', dataSource: 2 }, { ostrel: '', others: '重新报送结束运输' }],
  ['a medical finish that the platform lacks', operator, { status: 5, sendstatus: '2', dataSource: '6' }, { falden: '重新报送联单办结', others: '' }],
  ['a cancelled manifest', producer, { status: 7, sendstatus: '1' }, { others: '' }],
]

test('a card offers what can be done with its manifest', () => {
  const table = (buttonsIn: (edition: Edition, testCase: typeof cases[number]) => string | undefined) =>
    cases.map(testCase => [testCase[0], Object.fromEntries(Object.values(AppType).map(edition => [edition, buttonsIn(edition, testCase)]))])
  expect(table((edition, [, opening, manifest]) => buttons(edition, opening, manifest)))
    .toEqual(table((edition, [,,, offered]) => offered[edition] ?? offered.others))
})

test('a card offers what can be done with a manifest from or to a remote warehouse', () => {
  const offered = [
    buttons('belmar', { status: '1' }, { status: 1, dataSource: '8' }, ['warehouse']),
    buttons('belmar', { status: '1' }, { status: 1, dataSource: '1', warehouseId: 'U1' }, ['warehouse']),
    buttons('belmar', sendingOperator, { status: 1, dataSource: '1', warehouseId: 'U1' }),
    buttons('belmar', { status: '1' }, { ...unnumbered, status: 1, dataSource: '8' }, ['warehouse']),
    buttons('belmar', { status: '1' }, { status: 2, dataSource: '8' }, ['warehouse']),
    buttons('belmar', { status: '4' }, { status: 4, sendstatus: '2', manageWarehouseId: 'U1' }, ['warehouse']),
    buttons('belmar', { ...operator, belmar: '1' }, { ...internal, status: 4 }),
    buttons('belmar', { ...operator, belmar: '1' }, { ...internal, status: 5 }),
    buttons('belmar', operator, { ...internal, status: 4, sendstatus: '5' }),
  ]
  expect(offered).toEqual(['转移出库', '转移出库', '', '重新报送填领联单', '重新报送转移出库', '联单办结', '联单办结', '', ''])
})

test('the type, the source and the edition decide on which screen a manifest is finished', () => {
  const screen = (manifest: Partial<Manifest>, edition: Edition = 'morvek') => finishScreenOf({ ...filed, tranManifestType: '1', ...manifest }, edition)
  expect([screen({}), screen({ tranManifestType: 2 }), screen({ dataSource: 6 }), screen({ dataSource: '7' }), screen({ dataSource: '7' }, 'R37')])
    .toEqual(['finishCode', 'finish', 'toMedicalfinish', 'finish', 'finishCode'])
})

function buttons(edition: Edition, opening: Partial<ListParams>, manifest: Partial<Manifest>, roles: string[] = []) {
  const user = { id: 'U1', account: '138', type: '0', homeAddress: '660101' }
  const { role, filter } = listSettingsOf({ role: null, query: null, status: null, type: null, belmar: null, ...opening }, { user, roles, edition })
  const [detail, ...more] = actionsOf({ ...filed, ...manifest }, { role, edition, filter }).map(({ label }) => label)
  expect(detail).toBe('详情')
  return more.join(' ')
}

import type { Manifest, WasteLine } from '../../src/records/manifest'
import { expect, test } from '@playwright/test'
import { changeChildren, changeDisable, newBatchLine, problemOf as problemOfBatches, receivedOf, recordOf } from '../../src/mobile/disposalunit/batches'
import { problemOf } from '../../src/mobile/disposalunit/lines'
import { isFinishReported, newReception } from '../../src/mobile/disposalunit/reception'
import { receptionDraft } from '../../src/mobile/disposalunit/receptionDrafts'
import { newSingleReception, problemOf as problemOfSingle } from '../../src/mobile/disposalunit/singleWaste'
import { tilesOf } from '../../src/mobile/disposalunit/tiles'
import { toleranceProblem } from '../../src/mobile/disposalunit/tolerance'

for (const [handedOver, inside, outside, range] of [
  ['0.3', ['0.24', '1.8'], ['0.239999', '2'], '80%，不能多于移出量的600%；移出量0.3吨，接收量范围：0.24 ~ 1.8'],
  ['1', ['0.8', '6'], ['0.7', '6.1'], '80%，不能多于移出量的600%；移出量1吨，接收量范围：0.8 ~ 6'],
  ['2.50', ['2.25', '5'], ['2.2', '5.000001'], '90%，不能多于移出量的200%；移出量2.50吨，接收量范围：2.25 ~ 5'],
  [3, ['2.7', 6], [2.6, 6.1], '90%，不能多于移出量的200%；移出量3吨，接收量范围：2.7 ~ 6'],
  ['3.5', ['3.15', '5.25'], ['0', '5.3'], '90%，不能多于移出量的150%；移出量3.5吨，接收量范围：3.15 ~ 5.25'],
  ['0.000001', ['0.000001'], ['1'], '80%，不能多于移出量的600%；移出量0.000001吨，接收量范围：0.0000008 ~ 0.000006'],
  ['', ['5'], [], ''],
] as const) {
  test(`when ${handedOver || 'an unknown number of'} tonnes were sent, only a quantity in the permitted range can be received`, () => {
    for (const received of inside)
      expect(toleranceProblem(handedOver, received)).toBeUndefined()
    for (const received of outside)
      expect(toleranceProblem(handedOver, received)).toBe(`接收量不能少于移出量的${range}`)
  })
}

const oil: WasteLine = { pkId: '1', wastename: '废矿物油', wastecode: '900-249-08', unit: '3', outnum: '1.2', disposal: 'R9', containertype: '1', packagenumber: '5' }
const accepted = { receptionopinion: '0', receptionaim: '1', disposaltype: 'R9', facilityid: 'F1', storagelocation: 'A', reportName: '报告' }
const refused = { receptionopinion: '1', discrepancies: '2', differdescription: '少一桶' }

for (const [change, message, edition = 'pelvar'] of [
  [{}, undefined],
  [{ receptionopinion: '', receptionaim: '' }, '请选择接受意见'],
  [{ receptionaim: '', receptionmass: '' }, '请选择接受目的'],
  [{ unit: 2, receptionmass: '' }, '单位为桶，请输入整数!'],
  [{ receptionmass: '', disposaltype: '' }, '请填写接受量'],
  [{ receptionmass: '1.2吨', disposaltype: '' }, '接受量格式错误'],
  [{ disposaltype: '', facilityid: '' }, '请选择利用处置方式'],
  [{ facilityid: '', storagelocation: '' }, '请选择利用处置设施', 'dunmar'],
  [{ storagelocation: '', reportName: '' }, '请选择贮存库位', 'dunmar'],
  [{ reportName: '', packtype: '' }, '请选择入厂管理', 'dunmar'],
  [{ storagelocation: '', reportName: '', packtype: '', packnum: '' }, '请选择包装类型'],
  [{ packnum: '', selfwastename: '' }, '请输入包装数量'],
  [{ packnum: '3.0', selfwastename: '' }, '请输入正确的包装数量'],
  [{ selfwastename: '', receptionmass: '9' }, '请输入废物简称', 'morvek'],
  [{ receptionmass: '9' }, '接收量不能少于移出量的90%，不能多于移出量的200%；移出量1.2吨，接收量范围：1.08 ~ 2.4', 'morvek'],
  [{ receptionmass: '9', packnum: '0' }, undefined],
  [{ ...refused, receptionaim: '', receptionmass: '' }, undefined, 'morvek'],
  [{ ...refused, discrepancies: '', differdescription: '' }, '请选择是否存在重大差异'],
  [{ ...refused, discrepancies: '1', differdescription: '' }, '拒收联单时是否存在重大差异不能选择无'],
  [{ ...refused, differdescription: '' }, '请填写差异描述'],
] as const) {
  test(`in ${edition} a waste with ${JSON.stringify(change)}: ${message ?? 'received'}`, () => {
    const line = { ...newReception(oil), ...accepted, ...change }
    expect(problemOf(line, { edition, needsReport: edition === 'dunmar' })).toBe(message)
  })
}

test('a reception form keeps its entries when reopened, and also includes wastes that load late', () => {
  const open = (wastes: WasteLine[] | null) => receptionDraft({ id: '1', paperno: '66', status: '4' }, wastes, newReception)
  expect(open(null)).toEqual([])
  open([oil])[0].selfwastename = '废机油'
  expect(open([oil])[0].selfwastename).toBe('废机油')
})

test('medical waste can be received in any quantity, in fractions of a package and without a storage location', () => {
  const problem = (change: object, edition: 'dunmar' | 'morvek' = 'morvek') => problemOf({ ...newReception(oil), ...accepted, ...change }, { edition, isMedical: true })
  expect(problem({ receptionmass: '9', packnum: '2.5' })).toBeUndefined()
  expect(problem({ storagelocation: '', reportName: '' }, 'dunmar')).toBeUndefined()
  expect(problem({ packnum: '0.1234567' })).toBe('请输入正确的包装数量')
})

const single = { ...newSingleReception({ id: '1', wasteid: '2' } as Manifest), receptionopinion: '0', receptionaim: '1', receptionmass: '2.5', disposaltype: 'D16', facilityid: 'F1', packtype: '1', packnum: '3', selfwastename: '棉签' }

for (const [change, manifest, hazardous, medical = hazardous] of [
  [{}, {}, undefined],
  [{ receptionopinion: '' }, { status: '3' }, '请先结束运输再进行办结', '请选择接收意见'],
  [{ receptionmass: '' }, { unit: '2' }, '单位为桶，请输入整数!', '单位为桶,请输入整数!'],
  [{ receptionmass: '', disposaltype: '' }, {}, '请填写接收量'],
  [{ receptionmass: '两吨' }, {}, '接受量格式错误'],
  [{ disposaltype: '', facilityid: '' }, {}, '请选择利用处置方式'],
  [{ facilityid: '', packtype: '' }, {}, '请选择利用处置设施', '请选择贮存设施'],
  [{ packnum: '2.5' }, {}, '请输入正确的包装数量', null],
  [{ receptionopinion: '1', receptionaim: '', discrepancies: '1', differdescription: '包装破损' }, {}, undefined],
  [{ receptionopinion: '1', discrepancies: '2' }, {}, '请填写差异描述'],
] as const) {
  test(`a single waste with ${JSON.stringify({ ...change, ...manifest })}: ${hazardous ?? 'received'}`, () => {
    const problem = (dataSource: string) => problemOfSingle({ ...single, ...change }, { id: '1', paperno: '66', status: '4', ...manifest, dataSource }, false)
    expect([problem('0'), problem('6')]).toEqual([hazardous, medical ?? undefined])
  })
}

test('a remote warehouse can receive a single waste without choosing a facility only if it is medical', () => {
  const problem = (dataSource: string) => problemOfSingle({ ...single, facilityid: '', disposaltype: '' }, { id: '1', paperno: '66', status: '4', dataSource }, true)
  expect([problem('6'), problem('0')]).toEqual([undefined, '请选择利用处置方式'])
})

/** Two batches, accepted as they were handed over. */
function twoBatches(change = {}) {
  const line = newBatchLine({
    ...oil,
    wasteChildren: [
      { pkId: 'a', accountId: 'A', outNumber: '0.5', packagenum: '2', batchnumber: 'ABCDEFGHIJKLMNOPQR' },
      { pkId: 'b', accountId: 'B', outNumber: 0.7, packagenum: '3', batchnumber: 12345 as any },
    ],
  })
  return Object.assign(line, accepted, change)
}

test('the received quantity of a waste is the sum of its accepted batches', () => {
  const line = twoBatches()
  const [first, second] = line.wasteChildren
  expect(line.wasteChildren.map(({ oldbatchnumber }) => oldbatchnumber)).toEqual(['...GHIJKLMNOPQR', '...12345'])
  expect(receivedOf(line)).toEqual({ receptionmass: 1.2, packnum: 5 })

  first.receiveFlag = '1'
  changeChildren(line, first)
  expect(first).toMatchObject({ receiveNum: '0', packagenum: '0' })
  expect(receivedOf(line)).toEqual({ receptionmass: 0.7, packnum: 3 })

  first.receiveFlag = '0'
  changeChildren(line, first)
  Object.assign(first, { receiveNum: '0.1', packagenum: '' })
  Object.assign(second, { receiveNum: '0.' })
  expect(receivedOf(line)).toEqual({ receptionmass: 0.1, packnum: 3 })

  for (const batch of [first, second]) {
    batch.receiveFlag = '1'
    changeChildren(line, batch)
  }
  expect(recordOf(line)).toMatchObject({ receptionopinion: '1', receptionmass: '0', packnum: 0 })

  line.receptionopinion = '0'
  changeDisable(line)
  expect(receivedOf(line)).toEqual({ receptionmass: 1.2, packnum: 5 })
})

const normal = { tranManifestType: '1', dataSource: '0' }

for (const [title, change, batch, message, { edition = 'pelvar', manifest = normal, isWarehouse = false, other = {} } = {}] of [
  ['as it was handed over', {}, {}, undefined, { edition: 'dunmar' }],
  ['without a quantity', { disposaltype: '' }, { receiveNum: '' }, '接受量格式错误'],
  ['with the quantity 0', {}, { receiveNum: '0.00' }, '请填写每一个选择接收的批次的接收量'],
  ['with an empty number of packages', {}, { packagenum: '' }, '包装数量格式错误'],
  ['with half a package', {}, { packagenum: '2.5' }, '包装数量格式错误'],
  ['with half a package on its label', {}, { packagenum: '2.5', ewmwb: 'L1' }, undefined],
  ['with 0 packages on its label', { wasteChildren: [{ outNumber: '1.2', receiveFlag: '0', receiveNum: '1.2', packagenum: '0', ewmwb: 'L1' }] }, {}, undefined],
  ['refused, next to one with 0 packages on its label', {}, { receiveFlag: '1', receiveNum: '0', packagenum: '0' }, undefined, { other: { packagenum: '0', ewmwb: 'L1' } }],
  ['with half a barrel', { unit: '2' }, { receiveNum: '0.8' }, '单位为桶，请输入整数!'],
  ['with 0 packages', {}, { packagenum: '0' }, undefined],
  ['without a facility', { facilityid: '' }, {}, '请选择利用处置设施'],
  ['without a facility, in a remote warehouse', { facilityid: '' }, {}, undefined, { isWarehouse: true }],
  ['too small', {}, { receiveNum: '0.39' }, '移出量0.5吨，接收量范围：0.4 ~ 3', { edition: 'dunmar' }],
  ['refused, where each batch is checked', {}, { receiveFlag: '1', receiveNum: '0', packagenum: '0' }, '移出量0.5吨，接收量范围：0.4 ~ 3', { edition: 'morvek' }],
  ['too small, where only the total is checked', {}, { receiveNum: '0.39' }, undefined, { edition: 'morvek', manifest: { tranManifestType: '4', dataSource: '0' } }],
  ['too small, and with it the total', {}, { receiveNum: '0.3' }, '移出量1.2吨，接收量范围：1.08 ~ 2.4', { edition: 'morvek', manifest: { tranManifestType: '1', dataSource: '1' } }],
] as [string, object, object, string | undefined, any?][]) {
  test(`a batch ${title}: ${message ?? 'received'}`, () => {
    const line = twoBatches(change)
    Object.assign(line.wasteChildren[0], batch)
    Object.assign(line.wasteChildren.at(-1)!, other)
    const problem = problemOfBatches(line, { manifest, edition, isWarehouse })
    expect(problem ?? '').toContain(message ?? '')
    expect(!!problem).toBe(!!message)
  })
}

test('a waste without batches is received as a whole', () => {
  const line = Object.assign(newBatchLine({ ...oil, wasteChildren: null }), accepted)
  const problem = () => problemOfBatches(line, { manifest: normal, edition: 'morvek' })
  expect(recordOf(line)).toMatchObject({ receptionmass: '1.2', packnum: '5' })
  expect(problem()).toBeUndefined()
  for (const [change, message] of [[{ packnum: '2.5' }, '请输入正确的包装数量'], [{ receptionmass: 'x' }, '接受量格式错误'], [{ receptionmass: '' }, '请填写接受量']] as const) {
    Object.assign(line, change)
    expect(problem()).toBe(message)
  }
})

for (const [manifest, edition, isReported] of [
  [{ sendstatus: 2, createDate: '2022-01-01 00:00:00' }, 'belmar', true],
  [{ sendstatus: '2', createDate: '2021-12-31 23:59:59' }, 'belmar', false],
  [{ sendstatus: '5', createDate: '2022-01-01 00:00:00' }, 'falden', false],
  [{ sendstatus: '2', createDate: '2022-01-01 00:00:00' }, 'R37', false],
  [{ sendstatus: '2', createDate: '2023-01-01 00:00:00', dataSource: '6' }, 'falden', true],
  [{ sendstatus: '2', createDate: '2022-12-31 23:59:59', dataSource: '6' }, 'falden', false],
  [{ sendstatus: '2', createDate: '2023-01-01 00:00:00', dataSource: '6' }, 'belmar', false],
] as const) {
  test(`in ${edition} the finish of a manifest with ${JSON.stringify(manifest)} is ${isReported ? '' : 'not '}reported by the user`, () => {
    expect(isFinishReported({ id: '1', paperno: '1', status: '4', ...manifest }, edition)).toBe(isReported)
  })
}

for (const [edition, roles, first, last] of [
  ['belmar', ['jydw', 'sjzcd'], '内部联单管理', '扫一扫'],
  ['dunmar', ['jydw'], '知识库', '能源票据'],
  ['R37', ['jydw'], '知识库', '管理计划查询'],
  ['R37', ['jydw', 'gfhkhqy'], '知识库', '联单填领'],
  ['R37', ['hmjy', 'sjzcd'], '网点接收台账', '知识库'],
] as const) {
  test(`in ${edition} the operator's home has the tiles for the roles ${roles}`, () => {
    const tiles = tilesOf(edition, [...roles])
    expect([tiles[2], tiles.at(-1)]).toEqual([first, last])
  })
}

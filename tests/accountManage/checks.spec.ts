import type { Entry } from '../../src/mobile/accountManage/entry'
import type { Outbound, OutboundRow } from '../../src/mobile/accountManage/outbound'
import { problemOf } from '../../src/mobile/accountManage/entry'
import { problemsOf, recordOf } from '../../src/mobile/accountManage/outbound'
import { expect, test } from '../app'

const entry: Partial<Entry> = {
  createtime: '2026-03-05 08:00:00',
  intime: '2026-03-05 08:00:00',
  wastecode: '900-249-08',
  dw: '3',
  inboundnum: '1.5',
  sendee: '何仓',
  leader: '张三',
  transportPerson: '罗运',
  facilityName: '喷漆房',
  storageType: '贮存库',
  storagelocation: 'A01',
  packageType: '1',
  packagenum: '2.5',
}
const tank = { storageType: '贮存罐区' }

const entries: [string, Partial<Entry>, string | undefined, 'dunmar'?][] = [
  ['complete', {}, undefined],
  ['produced after it was stored', { createtime: '2026-03-05 08:00:01' }, '产生时间大于入库时间'],
  ['with seven decimals', { inboundnum: '1.1234567' }, '请输入正确的入库量'],
  ['with a decimal comma', { inboundnum: '1,5' }, '请输入正确的入库量'],
  ['of 2.0 barrels', { dw: '2', inboundnum: '2.0' }, '单位为桶,请输入整数!'],
  ['without packages', { packagenum: '' }, '请输入正确的包装数量'],
  ['with several empty fields: the first one is named', { sendee: '', leader: '', packagenum: '' }, '请填写贮存部门经办人'],
  ['without a storage location', { storagelocation: '' }, undefined],
  ['without a storage location', { storagelocation: '' }, '请选择贮存库位', 'dunmar'],
  ['in a tank without gauge readings', tank, undefined, 'dunmar'],
  ['in a tank whose level fell', { ...tank, waterLevelBefore: '10', waterLevelAfter: '9.5' }, '入库后液位计读数应大于等于入库前液位计读数', 'dunmar'],
  ['in a tank whose level rose', { ...tank, waterLevelBefore: '9.5', waterLevelAfter: '10' }, undefined, 'dunmar'],
]

for (const [title, change, problem, edition = 'belmar'] of entries) {
  test(`${edition}: an entry (${title}) ${problem ? 'is not sent' : 'passes'}`, () => {
    expect(problemOf({ ...entry, ...change }, edition)).toBe(problem)
  })
}

const row = { id: '1', intime: '2026-03-01 08:00:00', outNum: '0.1', surplus: '0.1', unit: '3', packaging: '1', packagenum: '1', isCheck: true } as OutboundRow
const outbound: Outbound = {
  wasteResult: [row, { ...row, outNum: '0.2', surplus: '0.2' }],
  outtime: '2026-03-05 08:00:00',
  outEndTime: '2026-03-05 09:00:00',
  storage: 'ZL1001',
  storagelocation: 'R9',
  facilityNo: 'ZL0001',
  transportPerson: '罗运',
  outPerson: '何仓',
  disposalPerson: '张三',
}

const outbounds: [string, Partial<Outbound>, string[]][] = [
  ['complete', {}, []],
  ['from a tank, with the number 0 as its package count', { wasteResult: [{ ...row, packagenum: 0 as any }] }, []],
  ['without entries', { wasteResult: [] }, ['请选择要自处置出库的废物']],
  ['that ends at the time it starts', { outEndTime: outbound.outtime }, ['处置结束时间应大于处置开始时间']],
  ['that ends later than now', { outEndTime: '2026-03-05 10:00:01' }, ['处置结束时间应小于当前时间']],
  ['that starts before the last entry came in', { wasteResult: [row, { ...row, intime: '2026-03-05 08:30:00' }] }, ['处置开始时间应大于入库时间']],
  ['of 0.1 barrels', { wasteResult: [{ ...row, unit: '2' }] }, ['单位为桶,请输入整数!']],
  ['with faults in two entries', { wasteResult: [{ ...row, packagenum: '' }, row, { ...row, surplus: 0, outNum: 0 }] }, ['请填写包装数量', '填写的出库量大于库存量']],
  ['with an entry that is not chosen', { wasteResult: [row, { ...row, isCheck: false }, { ...row, packagenum: '' }] }, ['请删除未选中的台账!']],
]

for (const [title, change, problems] of outbounds) {
  test(`an outbound (${title}) ${problems.length ? 'is not sent' : 'passes'}`, () => {
    expect(problemsOf({ ...outbound, ...change }, '2026-03-05 10:00:00')).toEqual(problems)
  })
}

test('the quantities of an outbound are summed without rounding errors', () => {
  expect(recordOf(outbound).weight).toBe(0.3)
})

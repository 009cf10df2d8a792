import type { Waste } from '../../../src/records/waste'
import { problemOf as clearingProblem, newClearing } from '../../../src/mobile/accountManage/clearings/clearing'
import { problemOf as disposalProblem, newDisposal } from '../../../src/mobile/accountManage/clearings/disposal'
import { problemOf as lineProblem, newLine } from '../../../src/mobile/accountManage/tranManifestClean/manifest'
import { dangersInWords } from '../../../src/records/labels'
import { expect, test } from '../../app'

const clearing = { ...newClearing({ id: '1' } as Waste), unit: '3', inboundnum: '1.5', packaging: '1', producePerson: '张三', packagenum: '1' }
const disposal = { ...newDisposal({}), unit: '2', derectory: '废油离心再生装置', dealWay: 'R9', outNum: 3, linkman: '张三', transportPerson: '罗运', outPerson: '何仓' }
const line = { ...newLine({ id: '1', surplusNumber: '5', unit: '3' } as never), outnum: '5', packagenumber: '2', containertype: '1' }

const checks: [string, string | undefined, string | undefined][] = [
  ['a complete record', clearingProblem(clearing), undefined],
  ['a record of seven decimals', clearingProblem({ ...clearing, inboundnum: '1.1234567' }), '请输入正确的出库量'],
  ['a record of half a barrel', clearingProblem({ ...clearing, unit: '2' }), '单位为桶,请输入整数!'],
  ['a record with two empty fields: the first one is named', clearingProblem({ ...clearing, inboundnum: '', packaging: '' }), '请填写产生量'],
  ['a complete self-disposal', disposalProblem(disposal), undefined],
  ['a self-disposal of nothing', disposalProblem({ ...disposal, outNum: 0 }), '请填写自行利用处置量'],
  ['a self-disposal of 2.5 barrels', disposalProblem({ ...disposal, outNum: 2.5 }), '单位为桶,请输入整数!'],
  ['all that the plan has left', lineProblem(line), undefined],
  ['more than the plan has left', lineProblem({ ...line, outnum: '5.1' }), '出库量大于剩余量'],
  ['2.5 packages', lineProblem({ ...line, packagenumber: '2.5' }), '请输入正确的包装数量'],
  ['half a barrel of a plan', lineProblem({ ...line, unit: '2', outnum: '0.5' }), '单位为桶,请输入整数!'],
]

for (const [title, problem, expected] of checks) {
  test(`${title} (${expected ? 'is not sent' : 'passes'})`, () => {
    expect(problem).toBe(expected)
  })
}

test('hazard codes are put into words, and the separators between them stay', () => {
  expect(['T,In', 'T/I', 'C', 'X', null].map(dangersInWords)).toEqual(['毒性,感染性', '毒性/易燃性', '腐蚀性', 'X', ''])
})

import type { NamedField } from '../../src/shell/fieldFocus'
import { expect, test } from '@playwright/test'
import { fieldMentionedIn } from '../../src/shell/fieldFocus'

const field = (label: string, isFaulty = false, placeholder = ''): NamedField => ({ label, isFaulty, placeholder })

const fields = [
  field('废物俗称', false, '请选择废物'),
  field('*产生时间'),
  field('入库量(吨)'),
  field('包装类型：'),
  field('包装个数', true),
  field('生产设施名称', true),
  // A quantity of 0 counts as missing, but its field isn't marked as faulty.
  field('接受量'),
  field('接受量'),
  field('是否存在重大差异'),
  field('差异描述', true),
]

for (const [message, label] of [
  ['请选择危险废物', '废物俗称'],
  ['产生时间大于入库时间', '*产生时间'],
  ['入库量格式错误', '入库量(吨)'],
  ['请输入正确的包装数量', '包装个数'],
  ['请选择生产设施', '生产设施名称'],
  ['单位为桶,请输入整数!', '包装个数'],
  ['转移量大于库存量！', '包装个数'],
  ['请填写接受量', '接受量'],
  ['拒收联单时是否存在重大差异不能选择无', '是否存在重大差异'],
  ['请先结束运输再进行办结', undefined],
  ['请扫描司机出示的二维码！', undefined],
] as const) {
  test(`the message "${message}" ${label ? `means ${label}` : 'means no field'}`, () => {
    expect(fieldMentionedIn(message, fields)?.label).toBe(label)
  })
}

test('a field that has only a common word in common with the message isn\'t meant', () => {
  expect(fieldMentionedIn('请添加检查问题', [field('检查人')])).toBeUndefined()
})

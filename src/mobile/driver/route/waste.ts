import type { Code, WasteLine } from '../../../records/manifest'
import { is } from '../../../records/manifest'
import { withUnit } from '../../../records/quantities'
import { valueCode } from '../../../shell/codes'

/** What is told about something: labels and values. Without a value there is nothing to tell. */
export type Facts = [label: string, value: Code | null | undefined][]

const tables = {
  containertype: 'packageType',
  packtype: 'packageType',
  receptionopinion: 'clyj',
  receptionaim: 'wymd',
  disposaltype: 'czlyfs',
} as const

/** A waste line with what its codes mean in their place. */
export function labelled(waste: WasteLine): WasteLine {
  const labels = Object.entries(tables).map(([field, table]) => [field, valueCode(table, waste[field] as Code)])
  return { ...waste, ...Object.fromEntries(labels) }
}

const pieces = (count?: Code) => count && `${count}个`

const quantity = (amount: Code | undefined, { unit }: WasteLine) => amount && withUnit(amount, unit)

/** What leaves the producer; it is called differently before and after the hand-over. */
export function shipped(waste: WasteLine, label: string): Facts {
  return [
    [label, quantity(waste.outnum, waste)],
    ['包装类型', waste.containertype],
    ['包装个数', pieces(waste.packagenumber)],
  ]
}

/** What the operator found. */
export function received(waste: WasteLine): Facts {
  return [
    ['处理意见', waste.receptionopinion],
    ['是否存在重大差异', waste.discrepancies && (is(waste.discrepancies, 1) ? '否' : '是')],
    ['差异描述', waste.differdescription],
    ['接收目的', waste.receptionaim],
    ['接收量', quantity(waste.receptionmass, waste)],
    ['包装类型', waste.packtype],
    ['包装个数', pieces(waste.packnum)],
    ['利用处置方式', waste.disposaltype],
  ]
}

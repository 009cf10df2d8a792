import type { Facts } from '../../../../ui/card/facts'
import type { Period } from '../periods'
import { unitName } from '../../../../records/quantities'

export type Declaration = Record<string, string> & Period

export const states = {
  0: '暂存',
  1: '已提交',
  10: '同意变更',
  11: '不同意变更',
  3: '区级驳回',
  6: '市级通过',
  7: '市级不通过',
  8: '已提交',
  9: '申请变更',
}

export const wasteFacts: Facts<Record<string, string>> = [
  ['废物俗称', 'wasteName'],
  ['废物类别', 'wasteCategory'],
  ['废物代码', 'wasteCode'],
  ['产生量', 'yield'],
  ['截止上年底剩余贮存量', 'dealPreviousStock'],
  ['本单位利用处置量', 'atreatNum'],
  ['外单位利用处置量', 'atransNum'],
  ['截止本年底剩余贮存量', 'dealNowStock'],
  ['计量单位', ({ unit }) => unitName(unit)],
]

/** The steps of the history by their status code. */
export const steps: Record<string, [action: string, result: string]> = {
  0: ['生成', '暂存'],
  1: ['提交', '已提交，待审核'],
  2: ['审核', '县级通过'],
  3: ['审核', '县级不通过'],
  4: ['审核', '市级通过'],
  5: ['审核', '市级不通过'],
  6: ['审核', '省级通过'],
  7: ['审核', '省级不通过'],
  8: ['提交', '已提交'],
  9: ['提交', '申请修改'],
  10: ['审核', '同意修改'],
  11: ['审核', '不同意修改'],
}

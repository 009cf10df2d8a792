import type { AvailableEntry } from '../../../ui/ledger/ledgerPicks'
import { firstFailure } from '../../../records/checks'
import { isQuantity } from '../../../records/quantities'
import { sessionValue } from '../../../shell/session'
import { totalOf } from '../../../ui/ledger/ledgerPicks'

/** The entries that were picked last; the picker starts with them when it is opened again. */
const inboundListSelect = sessionValue<AvailableEntry[]>()

export const savedPicks = () => inboundListSelect.value ?? []

export const savePicks = (entries: AvailableEntry[]) => inboundListSelect.value = entries.map(entry => ({ ...entry }))

/** Why the entries can't be taken: the first problem, in the order in which they were chosen. */
export function problemOf(entries: AvailableEntry[], remainingQuantity: unknown) {
  return entries.map(entryProblem).find(Boolean)
    ?? firstFailure([[totalOf(entries) > Number(remainingQuantity), '转移量大于计划剩余量，如需要全部转出，请到管理计划表5中增加此废的转移计划']])
}

function entryProblem({ outNum, surplus }: AvailableEntry) {
  return firstFailure([
    [!isQuantity(outNum), '请填写出库量'],
    [Number(outNum) <= 0, '出库量必须大于0'],
    [Number(outNum) > Number(surplus), '出库量大于剩余量'],
  ])
}

import type { LedgerPick } from '../../records/manifest'
import type { MedicalEntry } from '../../records/medicalEntry'
import type { PlanWaste } from '../../records/plan'
import { firstFailure } from '../../records/checks'
import { is } from '../../records/codes'
import { isQuantity, isWhole } from '../../records/quantities'
import { totalOf } from '../../ui/ledger/ledgerPicks'

/** An entry of the medical ledger, with the quantity to take from it. */
export interface AvailableMedicalEntry extends MedicalEntry {
  outNum: string | number
}

const isValidQuantity = ({ outNum, unit }: AvailableMedicalEntry) => is(unit, 2) ? isWhole(outNum) : isQuantity(outNum)
const isOverStock = ({ outNum, surplus }: AvailableMedicalEntry) => Number(outNum) > Number(surplus)
export const hasInvalidQuantity = (entry: AvailableMedicalEntry) => !isValidQuantity(entry) || isOverStock(entry)

/** Why a waste of a new manifest can't be taken from these entries. */
export function fillInProblem(entries: AvailableMedicalEntry[], { surplusNumber }: Pick<PlanWaste, 'surplusNumber'>) {
  return firstFailure([
    [!entries.every(isValidQuantity), '请输入正确的出库量'],
    [totalOf(entries) > Number(surplusNumber), '出库量大于转移计划量'],
    [entries.some(isOverStock), '出库量大于台账库存量'],
    [!entries.length, '请选择要出库的废物'],
  ])
}

/** Why a waste that is added to an existing manifest can't be taken from these entries. */
export function additionProblem(entries: AvailableMedicalEntry[]) {
  return firstFailure(entries.flatMap(entry => [
    [!entry.outNum, '请填写出库量'],
    [!isValidQuantity(entry), '请输入正确的出库量'],
    [isOverStock(entry), '出库量大于剩余量'],
  ]))
}

/** Why the picks of a waste can't be changed to these. Entries without a quantity are ignored. */
export function changeProblem(entries: AvailableMedicalEntry[]) {
  return firstFailure([
    [entries.some(entry => entry.outNum && !isValidQuantity(entry)), '请输入正确的出库量'],
    [entries.some(isOverStock), '转移量大于库存量！'],
  ])
}

/** Leaves out entries without a quantity. */
export function picksFrom(entries: AvailableMedicalEntry[]): LedgerPick[] {
  return entries.filter(({ outNum }) => Number(outNum) > 0).map(({ pkId, outNum }) => ({ accountId: pkId, outNumber: outNum }))
}

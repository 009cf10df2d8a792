import type { LedgerPick } from '../../records/manifest'
import type { MedicalEntry } from '../../records/medicalEntry'
import type { PlanWaste } from '../../records/plan'
import { firstFailure } from '../../records/checks'
import { is } from '../../records/codes'
import { isQuantity, isWhole } from '../../records/quantities'
import { totalOf } from '../../ui/ledger/ledgerPicks'

/** An entry of the medical ledger, with the quantity to take from it. */
export interface Offer extends MedicalEntry {
  outNum: string | number
}

const isValidQuantity = ({ outNum, unit }: Offer) => is(unit, 2) ? isWhole(outNum) : isQuantity(outNum)
const isOverStock = ({ outNum, surplus }: Offer) => Number(outNum) > Number(surplus)
export const hasInvalidQuantity = (offer: Offer) => !isValidQuantity(offer) || isOverStock(offer)

/** Why a waste of a new manifest can't be taken from these entries. */
export function fillInProblem(offers: Offer[], { surplusNumber }: Pick<PlanWaste, 'surplusNumber'>) {
  return firstFailure([
    [!offers.every(isValidQuantity), '请输入正确的出库量'],
    [totalOf(offers) > Number(surplusNumber), '出库量大于转移计划量'],
    [offers.some(isOverStock), '出库量大于台账库存量'],
    [!offers.length, '请选择要出库的废物'],
  ])
}

/** Why a waste that is added to an existing manifest can't be taken from these entries. */
export function additionProblem(offers: Offer[]) {
  return firstFailure(offers.flatMap(offer => [
    [!offer.outNum, '请填写出库量'],
    [!isValidQuantity(offer), '请输入正确的出库量'],
    [isOverStock(offer), '出库量大于剩余量'],
  ]))
}

/** Why the picks of a waste can't be changed to these. Entries without a quantity are ignored. */
export function changeProblem(offers: Offer[]) {
  return firstFailure([
    [offers.some(offer => offer.outNum && !isValidQuantity(offer)), '请输入正确的出库量'],
    [offers.some(isOverStock), '转移量大于库存量！'],
  ])
}

/** Leaves out entries without a quantity. */
export function picksFrom(offers: Offer[]): LedgerPick[] {
  return offers.filter(({ outNum }) => Number(outNum) > 0).map(({ pkId, outNum }) => ({ accountId: pkId, outNumber: outNum }))
}

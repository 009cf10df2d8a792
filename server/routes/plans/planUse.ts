import type { WasteLine } from '../../../src/records/manifest'
import type { Call } from '../../api'
import type { Database } from '../../db'
import type { PlanWaste, TransferPlan } from './plans'
import { add, subtract } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { checkQuantity } from '../ledgers/stock'
import { acceptedWastes, manifests } from '../manifests/manifests'
import { planOf, planWasteNamed } from './requests'

/** Handed over and not cancelled. */
const isUsed = (status: string) => ['2', '3', '4', '5', '6'].includes(status)

/** What a plan still allows of a waste. Manifests count from their hand-over on. */
export function remainingQuantity(db: Database, waste: PlanWaste) {
  const handedOver = manifests(db)
    .filter(({ status }) => isUsed(status))
    .flatMap(({ wasteList }) => acceptedWastes(wasteList))
    .filter(({ planwasteid }) => planwasteid === waste.id || planwasteid === waste.pkId)
  return subtract(waste.outNum, ...handedOver.map(({ outnum }) => outnum))
}

/** A plan made for a remote warehouse can be used by that warehouse only, any other by the enterprise that filed it. */
export function canUsePlan({ account }: Call, plan: TransferPlan) {
  return plan.warehouseId ? plan.warehouseId === account.id : plan.enterId === account.enterprise
}

/** The plan or request that all lines come from. Refuses lines of several plans, and more than is left. */
export function planOfLines(db: Database, lines: Pick<WasteLine, 'planwasteid' | 'outnum'>[]) {
  const wastes = lines.map(({ planwasteid }) => planWasteNamed(db, planwasteid) ?? refuse('转移计划中没有该废物'))
  const [plan, ...others] = new Set(wastes.map(waste => planOf(db, waste)))
  if (others.length)
    refuse('一份联单只能使用一个转移计划')
  for (const waste of new Set(wastes)) {
    const quantities = lines.filter((_, index) => wastes[index] === waste).map(({ outnum }) => outnum)
    quantities.forEach(quantity => checkQuantity(quantity, waste.unit, '请输入正确的移出量'))
    const remaining = remainingQuantity(db, waste)
    if (add(...quantities) > remaining)
      refuse(`移出量应小于计划剩余量！${waste.wasteName}的计划剩余量为${remaining}`)
  }
  return plan
}

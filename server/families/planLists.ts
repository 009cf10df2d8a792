import type { Call, Family } from '../api'
import type { World } from '../world'
import type { PlanWaste, TransferPlan } from './plans'
import { add } from '../../src/records/quantities'
import { holds } from '../rows'
import { approvedRequests, plans, planWastes, requestWastes } from './plans'
import { isOffered, leftOf } from './planUse'

/** The wastes of a plan, or one of them, with what is left of each. */
function wastesWithRest(wastes: (world: World) => PlanWaste[]) {
  return ({ world, body }: Call) => wastes(world)
    .filter(row => row.planNo === body.planNo && ['', row.wasteName].includes(body.wasteName ?? '') && ['', row.wasteCode].includes(body.wasteCode ?? ''))
    .map(row => ({ ...row, surplusNumber: leftOf(world, row) }))
}

/** The plans that the one who asks can fill from. */
function offers(rows: (world: World) => TransferPlan[], wastes: (world: World) => PlanWaste[]) {
  return (call: Call) => rows(call.world)
    .filter(plan => isOffered(call, plan) && holds(plan, call.body, 'planNo', 'planStatus', 'planType', 'tranType'))
    .map((plan) => {
      const left = wastes(call.world).filter(({ planNo }) => planNo === plan.planNo).map(waste => leftOf(call.world, waste))
      return { ...plan, surplus: add(...left) }
    })
}

export const planLists: Family = (business) => {
  business.list('/tManageTranplan/tranPlan', offers(plans, planWastes))
  business.list('/tManageTranplanWaste', wastesWithRest(planWastes))
  business.list('/tBasManageDiscuss/transProvince', offers(approvedRequests, requestWastes))
  business.list('/tBasManageDiscussWaste', wastesWithRest(requestWastes))
}

import type { Call, Family } from '../../api'
import type { World } from '../../world'
import type { PlanWaste, TransferPlan } from './plans'
import { add } from '../../../src/records/quantities'
import { holds } from '../../rows'
import { plans, planWastes, wastesAcross } from './plans'
import { isOffered, leftOf } from './planUse'
import { agreedWastes, approvedRequests, isRejected, requests } from './requests'

/** The wastes of a plan, or one of them, with what is left of each. */
function wastesWithRest(wastes: (world: World) => PlanWaste[]) {
  return ({ world, body }: Call) => wastes(world)
    .filter(row => row.planNo === body.planNo && ['', row.wasteName].includes(body.wasteName ?? '') && ['', row.wasteCode].includes(body.wasteCode ?? ''))
    .map(row => ({ ...row, surplusNumber: leftOf(world, row) }))
}

/** The plans from which the user can fill in a manifest. */
function offers(rows: (world: World) => TransferPlan[], wastes: (world: World) => PlanWaste[]) {
  return (call: Call) => rows(call.world)
    .filter(plan => isOffered(call, plan) && holds(plan, call.body, 'planNo', 'planStatus', 'planType', 'tranType'))
    .map((plan) => {
      const left = wastes(call.world).filter(({ planNo }) => planNo === plan.planNo).map(waste => leftOf(call.world, waste))
      return { ...plan, surplus: add(...left) }
    })
}

/** Cross-province plans for which a request can be filed, each with its total quantity. */
function plansToRequest(call: Call) {
  const requested = requests(call.world).filter(request => !isRejected(request)).map(({ planNo }) => planNo)
  return offers(plans, wastesAcross)(call)
    .filter(({ planNo }) => !requested.includes(planNo))
    .map(plan => ({ ...plan, outNum: plan.surplus }))
}

export const planLists: Family = (business) => {
  business.list('/tManageTranplan/tranPlan', call => call.body.tranType === '2' ? plansToRequest(call) : offers(plans, planWastes)(call))
  business.list('/tManageTranplanWaste', wastesWithRest(planWastes))
  business.list('/tBasManageDiscuss/transProvince', offers(approvedRequests, agreedWastes))
  business.list('/tBasManageDiscussWaste', ({ body, ...call }) => wastesWithRest(agreedWastes)({ ...call, body: { planNo: body.planNo } }))
  business.list('/commonwin/pageTranUnitWaste', wastesWithRest(world => [...planWastes(world), ...agreedWastes(world)]))
}

import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { PlanWaste, TransferPlan } from './plans'
import { add } from '../../../src/records/quantities'
import { matches } from '../../rows'
import { crossProvinceWastes, plans, planWastes } from './plans'
import { canUsePlan, remainingQuantity } from './planUse'
import { agreedWastes, approvedRequests, isRejected, requests } from './requests'

/** The wastes of a plan, or one of them, with what is left of each. */
function wastesWithRemaining(wastes: (db: Database) => PlanWaste[]) {
  return ({ db, body }: Call) => wastes(db)
    .filter(row => row.planNo === body.planNo && ['', row.wasteName].includes(body.wasteName ?? '') && ['', row.wasteCode].includes(body.wasteCode ?? ''))
    .map(row => ({ ...row, surplusNumber: remainingQuantity(db, row) }))
}

/** The plans from which the user can fill in a manifest. */
function usablePlans(rows: (db: Database) => TransferPlan[], wastes: (db: Database) => PlanWaste[]) {
  return (call: Call) => rows(call.db)
    .filter(plan => canUsePlan(call, plan) && matches(plan, call.body, 'planNo', 'planStatus', 'planType', 'tranType'))
    .map((plan) => {
      const remaining = wastes(call.db).filter(({ planNo }) => planNo === plan.planNo).map(waste => remainingQuantity(call.db, waste))
      return { ...plan, surplus: add(...remaining) }
    })
}

/** Cross-province plans for which a request can be filed, each with its total quantity. */
function plansToRequest(call: Call) {
  const requested = requests(call.db).filter(request => !isRejected(request)).map(({ planNo }) => planNo)
  return usablePlans(plans, crossProvinceWastes)(call)
    .filter(({ planNo }) => !requested.includes(planNo))
    .map(plan => ({ ...plan, outNum: plan.surplus }))
}

export const planListRoutes: RouteGroup = (business) => {
  business.list('/tManageTranplan/tranPlan', call => call.body.tranType === '2' ? plansToRequest(call) : usablePlans(plans, planWastes)(call))
  business.list('/tManageTranplanWaste', wastesWithRemaining(planWastes))
  business.list('/tBasManageDiscuss/transProvince', usablePlans(approvedRequests, agreedWastes))
  business.list('/tBasManageDiscussWaste', ({ body, ...call }) => wastesWithRemaining(agreedWastes)({ ...call, body: { planNo: body.planNo } }))
  business.list('/commonwin/pageTranUnitWaste', wastesWithRemaining(db => [...planWastes(db), ...agreedWastes(db)]))
}

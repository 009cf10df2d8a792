import type { ManagementPlan } from '../../records/managementPlan'
import { valueCode } from '../../shell/codes'
import { $locals } from '../../shell/locals'
import { open } from '../../shell/router'
import { AppType, isEdition } from '../../shell/settings'

/** The audit status, in the wording of the edition. */
export const planStatus = (code?: string) => valueCode(isEdition(AppType.MORVEK) ? 'managePlanApproval1' : 'managePlanApproval', code)

/** Since 2023 plans are filed in another form, which has a viewer of its own. */
export const isNewForm = ({ years }: ManagementPlan) => String(years) >= '2023'

export function openPlan(plan: ManagementPlan) {
  $locals.setObject('manage_local', plan)
  return isNewForm(plan)
    ? open('tBasMagPlanEntNew', { manage: plan, manageType: plan.manageType })
    : open('tBasMagPlanEnt', { manage: plan })
}

import type { ManagementPlan } from '../../../records/managementPlan'
import { $webhttp } from '../../../shell/http'
import { $locals } from '../../../shell/locals'
import { screenBelow } from '../../../shell/router'

/** Whoever opens a plan stores it, which serves a screen that comes without one. */
export const planOr = (manage?: ManagementPlan | null) => manage ?? $locals.getObject<ManagementPlan>('manage_local')!

/** A detail belongs to the plan whose tab opened it. */
export const planBelow = () => planOr(screenBelow()?.params.manage as ManagementPlan | undefined)

/** A part of the version that is looked at. */
export function partOf<T = any>({ id, versionNo }: ManagementPlan, path: string, more: object = {}): Promise<T | null> {
  return $webhttp.post(path, { manageId: id, versionNo, viewFlag: 'new', versionId: '', ...more })
}

export type PlanRow = Record<string, string>

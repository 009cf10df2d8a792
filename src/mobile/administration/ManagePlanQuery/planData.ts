import type { ManagementPlan } from '../../../records/managementPlan'
import { $webhttp } from '../../../shell/http'
import { $locals } from '../../../shell/locals'
import { screenBelow } from '../../../shell/router'

/** A screen that gets no plan uses the one that was opened last, which is stored on the phone. */
export const planOrLastOpened = (manage?: ManagementPlan | null) => manage ?? $locals.getObject<ManagementPlan>('manage_local')!

/** The plan of the tab that opened a detail screen. */
export const planOfOpener = () => planOrLastOpened(screenBelow()?.params.manage as ManagementPlan | undefined)

/** Requests one part of the plan in the displayed version. */
export function fetchPlanPart<T>({ id, versionNo }: ManagementPlan, path: string, extraParams: object = {}): Promise<T | null> {
  return $webhttp.post(path, { manageId: id, versionNo, viewFlag: 'new', versionId: '', ...extraParams })
}

export type PlanRow = Record<string, string>

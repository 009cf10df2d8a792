import type { CheckClass, EnterpriseKind } from '../../../records/businessEstimate/checklist'
import type { AssessmentEntry } from '../../../records/businessEstimate/record'
import type { EnterpriseLike } from '../basicInformation'
import { reactive } from 'vue'
import { createChecklist, roleOf } from '../../../records/businessEstimate/checklist'
import { restoreChecklist } from '../../../records/businessEstimate/record'
import { $webhttp } from '../../../shell/http'
import { popup } from '../../../shell/layers'
import { goBack, open, screenBelow, useIsShown } from '../../../shell/router'
import { currentUser } from '../../../shell/session'
import { useQuery } from '../../../ui/page/useQuery'

type Year = number | string

/** The checklist of a year for enterprises of this kind in this area; empty where none is published. */
export async function getClassfication(year: Year, kind: EnterpriseKind, areaCode?: string): Promise<CheckClass[]> {
  const reply = await $webhttp.post<{ result?: CheckClass[] } | null>('/tBasNationalStandardized/getClassfication', { year, roleId: roleOf(kind), areaCode })
  return reply?.result ?? []
}

/** National assessors use the national checklist. */
export const checklistAreaOf = (area?: string) => currentUser().homeAddress === '000000' ? '000000' : area

export const getStandizedResult = async (id: string) => await $webhttp.post<AssessmentEntry[] | null>('/tBasNationalStandardized/getStandizedResult', { id }) ?? []

/** Opens the enterprise's assessments. If they are the screen below, they appear as they were left. */
export const backToRecords = (data: EnterpriseLike) => screenBelow()?.name === 'businessEstimateStandDetail' ? goBack() : open('businessEstimateStandDetail', { data }, { replace: true })

interface ChecklistQuery {
  year: Year
  kind: EnterpriseKind
  area?: string
  /** The id of the stored assessment that is edited. */
  assessmentId?: string
}

/** The checklist that a form starts with. It is loaded once, as a later response would overwrite the input. If none is published, the user is told and leaves. */
export function checklistToFill({ year, kind, area, assessmentId }: ChecklistQuery, leave: () => unknown) {
  const isShown = useIsShown()

  async function load() {
    const entries = assessmentId ? await getStandizedResult(assessmentId) : []
    const published = await getClassfication(year, kind, checklistAreaOf(area))
    if (!published.length)
      return void showUnpublished()
    const checklist = reactive(createChecklist(published, kind))
    restoreChecklist(checklist, entries)
    return checklist
  }

  async function showUnpublished() {
    if (!isShown.value)
      return
    await popup('需由省级在pc端正式发布企业评估指标后，才能开展评估工作!')
    leave()
  }

  return useQuery(load, { once: true })
}

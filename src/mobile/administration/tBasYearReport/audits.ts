import { is } from '../../../records/codes'
import { isAuditedBy, officeOf, statusAfter } from '../../../records/reportAudits'
import { $webhttp } from '../../../shell/http'
import { currentUser } from '../../../shell/session'
import { AppType, isEdition, serverInfo } from '../../../shell/settings'

/** A report as its list returns it. Other screens get the whole record. */
export type ReportRecord = Record<string, string> & { year: string }

export const isCountyUser = () => is(currentUser().userLevel, 3)

export function canAuditDeclaration({ declarationStatus, declarationType }: ReportRecord) {
  return isEdition(AppType.BELMAR) && isCountyUser() && is(declarationType, 1) && isAuditedBy('producers', declarationStatus, 'county')
}

/** Whether the province itself administers the user's county. Only belmar has such counties. */
export const isInDirectCounty = () => isEdition(AppType.BELMAR) && serverInfo.sgxCountyCodes.includes(currentUser().homeAddress)

export function canAuditOperatorReport({ status }: ReportRecord) {
  return isAuditedBy('operators', status, officeOf(currentUser().userLevel), ...isInDirectCounty() ? ['direct' as const] : [])
}

export const canAuditFromList = (report: ReportRecord) => isEdition(AppType.BELMAR) && is(report.applyFlag, 1) && canAuditOperatorReport(report)

/** Saves the decision on an operator's report and returns its new status. `isDirect` tells whether the province itself administers the county; the two calling screens determine that differently. */
export async function saveOperatorAudit({ pkId, status }: ReportRecord, decisionFields: Record<string, string>, isDirect: boolean) {
  const auditStatus = statusAfter(isEdition(AppType.MORVEK) ? 'operatorsInTwoSteps' : 'operators', status, decisionFields.auditResult, isDirect)
  await $webhttp.save('/tBasCerNewbasereportAudit/save', { ...decisionFields, baseid: pkId, auditStatus })
  return String(auditStatus)
}

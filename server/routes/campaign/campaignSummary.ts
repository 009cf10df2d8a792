import type { Call, RouteGroup } from '../../api'
import type { StoredRecord } from './campaignRecords'
import { isWithin, subareasOf } from '../../areas'
import { enterpriseOf } from '../../people'
import { areaOfAccount } from '../assessments/assessors'
import { visibleRecords } from './campaignRecords'
import { visibleChecks } from './problems'

/** How many of these enterprises are screened, and what that found. */
function totalOf(call: Call, records: StoredRecord[]) {
  const screenedIds = records.filter(({ status }) => status === '7').map(({ enterId }) => enterId)
  const checks = visibleChecks(call).filter(({ enterId }) => screenedIds.includes(enterId))
  return {
    zs: records.length,
    ytj: screenedIds.length,
    wtqysl: new Set(checks.map(({ enterId }) => enterId)).size,
    wtsl: checks.flatMap(({ problems }) => problems).length,
  }
}

/** The parts of an area, the one with the largest share of screened enterprises first. */
function list(call: Call) {
  const outer = call.body.areaCode || areaOfAccount(call)
  const records = visibleRecords(call)
  return subareasOf(outer)
    .map(({ value: area, label: qhjc }) => {
      const total = totalOf(call, records.filter(({ enterId }) => isWithin(enterpriseOf(call.db, enterId)!.area, area)))
      const ratio = total.zs ? total.ytj / total.zs : 0
      return { qhjc, ...total, bl: `${(ratio * 100).toFixed(1)}%`, ratio }
    })
    .sort((one, other) => other.ratio - one.ratio)
    .map(({ ratio, ...row }) => row)
}

/** The progress of the campaign, by area. */
export const campaignSummaryRoutes: RouteGroup = (business) => {
  business.post('/tuseDisposalInfo/getSummaryListData', list)
  business.post('/tuseDisposalInfo/getSummaryTotal', call => totalOf(call, visibleRecords(call)))
}

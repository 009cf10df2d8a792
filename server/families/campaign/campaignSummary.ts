import type { Call, Family } from '../../api'
import type { KeptRecord } from './campaignRecords'
import { isWithin, partsOf } from '../../areas'
import { enterpriseOf } from '../../people'
import { areaOfAccount } from '../assessments/assessors'
import { recordsInReach } from './campaignRecords'
import { checksInReach } from './problems'

/** How many of these enterprises are screened, and what that found. */
function totalOf(call: Call, records: KeptRecord[]) {
  const done = records.filter(({ status }) => status === '7').map(({ enterId }) => enterId)
  const found = checksInReach(call).filter(({ enterId }) => done.includes(enterId))
  return {
    zs: records.length,
    ytj: done.length,
    wtqysl: new Set(found.map(({ enterId }) => enterId)).size,
    wtsl: found.flatMap(({ problems }) => problems).length,
  }
}

/** The parts of an area, the one with the largest share of screened enterprises first. */
function list(call: Call) {
  const outer = call.body.areaCode || areaOfAccount(call)
  const records = recordsInReach(call)
  return partsOf(outer)
    .map(({ value: area, label: qhjc }) => {
      const total = totalOf(call, records.filter(({ enterId }) => isWithin(enterpriseOf(call.world, enterId)!.area, area)))
      const ratio = total.zs ? total.ytj / total.zs : 0
      return { qhjc, ...total, bl: `${(ratio * 100).toFixed(1)}%`, ratio }
    })
    .sort((one, other) => other.ratio - one.ratio)
    .map(({ ratio, ...row }) => row)
}

/** The progress of the campaign, by area. */
export const campaignSummary: Family = (business) => {
  business.post('/tuseDisposalInfo/getSummaryListData', list)
  business.post('/tuseDisposalInfo/getSummaryTotal', call => totalOf(call, recordsInReach(call)))
}

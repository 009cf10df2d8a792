import type { Call, Family } from '../api'
import { areaTree, fullNameOf, isWithin } from '../areas'
import { enterpriseOf } from '../people'
import { inSight } from '../rows'
import { table } from '../world'
import { areaOfAccount } from './assessors'

/** One assessment of an enterprise. */
export interface Assessment {
  enterid: string
  years: string
  /** "0" a draft, "2" asked back for rework. */
  dataStatus: string
}

export const assessments = table((): Assessment[] => [])

const below = (area: string) => areaTree(area.replace(/(?:00)+$/, ''))

/** How many enterprises were assessed in a year, by the areas that lie in the user's own; a county is counted by itself. */
function counts(call: Call) {
  const own = areaOfAccount(call)
  const done = inSight(assessments(call.world), call).filter(({ years, dataStatus }) => years === String(call.body.year) && dataStatus !== '0')
  const enterprises = [...new Set(done.map(({ enterid }) => enterid))]
  const areas = below(own).length ? below(own).map(({ value }) => value) : [own]
  const assesList = areas.map(area => ({
    sfdm: area,
    sfmc: fullNameOf(area).replace(fullNameOf(own), '') || fullNameOf(own),
    sjmc: fullNameOf(own) || '全国',
    qysl: enterprises.filter(id => isWithin(enterpriseOf(call.world, id)!.area, area)).length,
  }))
  return { total: enterprises.length, assesList }
}

export const assessmentFamily: Family = (business) => {
  business.post('/tBasNationalStandardized/getAssessCount', counts)
  business.post('/tBasNationalStandardized/getStandizedWarnNum', call => inSight(assessments(call.world), call).filter(({ dataStatus }) => dataStatus === '2').length)
}

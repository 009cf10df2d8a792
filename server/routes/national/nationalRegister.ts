import type { Call, RouteGroup } from '../../api'
import { enterpriseNamed, matchingEnterprises } from './nationalEnterprises'
import { nationalManifests } from './nationalManifests'
import { nationalPermits } from './nationalPermits'
import { nationalPlans } from './nationalPlans'
import { nationalReports } from './nationalReports'
import { nationalRequests } from './nationalRequests'

const marks = ['sfwfcsy', 'sfyfcsy', 'sfybgycsy', 'sfwfjy', 'sfwfys'] as const

function enterprises(call: Call) {
  const { dwmc, dwszsf, dwszcs, dwszqx, zzjgdm = '', gllb } = call.body
  const asked = marks.filter(mark => call.body[mark] === '1')
  return matchingEnterprises(call, dwmc, dwszsf, dwszcs, dwszqx).filter(row => row.zzjgdm.includes(String(zzjgdm).trim())
    && (!gllb || row.gllb === gllb)
    && (!asked.length || asked.some(mark => row[mark] === '1')))
}

/** The national register: enterprises of all provinces with their permits, plans, requests, manifests and reports. */
export const nationalRegister: RouteGroup = (business, ...others) => {
  business.list('/nationalDepartment/getNationalEnter', enterprises)
  business.post('/nationalDepartment/getEnterInfo', call => enterpriseNamed(call, call.body.qybh))
  for (const family of [nationalPermits, nationalPlans, nationalRequests, nationalManifests, nationalReports])
    family(business, ...others)
}

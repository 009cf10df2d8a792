import type { Call, RouteGroup } from '../../api'
import { enterpriseNamed, matchingEnterprises } from './nationalEnterprises'
import { nationalManifestRoutes } from './nationalManifests'
import { nationalPermitRoutes } from './nationalPermits'
import { nationalPlanRoutes } from './nationalPlans'
import { nationalReportRoutes } from './nationalReports'
import { nationalRequestRoutes } from './nationalRequests'

const roleFlags = ['sfwfcsy', 'sfyfcsy', 'sfybgycsy', 'sfwfjy', 'sfwfys'] as const

function enterprises(call: Call) {
  const { dwmc, dwszsf, dwszcs, dwszqx, zzjgdm = '', gllb } = call.body
  const requestedFlags = roleFlags.filter(flag => call.body[flag] === '1')
  return matchingEnterprises(call, dwmc, dwszsf, dwszcs, dwszqx).filter(row => row.zzjgdm.includes(String(zzjgdm).trim())
    && (!gllb || row.gllb === gllb)
    && (!requestedFlags.length || requestedFlags.some(flag => row[flag] === '1')))
}

/** The national register: enterprises of all provinces with their permits, plans, requests, manifests and reports. */
export const nationalRegisterRoutes: RouteGroup = (business, ...others) => {
  business.list('/nationalDepartment/getNationalEnter', enterprises)
  business.post('/nationalDepartment/getEnterInfo', call => enterpriseNamed(call, call.body.qybh))
  for (const routeGroup of [nationalPermitRoutes, nationalPlanRoutes, nationalRequestRoutes, nationalManifestRoutes, nationalReportRoutes])
    routeGroup(business, ...others)
}

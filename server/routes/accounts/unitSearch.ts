import type { Call, RouteGroup } from '../../api'
import { refuse } from '../../api'
import { isWithin } from '../../areas'
import { enterpriseOf } from '../../people'
import { matches } from '../../rows'
import { wasteCatalogue } from '../ledgers/wastes'
import { permits } from '../plans/permits'
import { enterpriseRegister } from './enterpriseRegister'

/** The categories of waste that each permit allows its operator to receive. */
const categories: Record<string, string[]> = {
  6602010012: ['HW01', 'HW02', 'HW06', 'HW08', 'HW09', 'HW12', 'HW17', 'HW18', 'HW22', 'HW31', 'HW49', 'HW50'],
  6602010007: ['HW08', 'HW49'],
  9901010035: ['HW06', 'HW08', 'HW09', 'HW12', 'HW17', 'HW18', 'HW49'],
  6602020006: ['HW12', 'HW49', 'HW50'],
  6601020018: ['HW31'],
  6602010031: ['HW06', 'HW12', 'HW49'],
  6602020011: ['HW12', 'HW17'],
  6601020023: ['HW31', 'HW17'],
  6602010029: ['HW18', 'HW23'],
  6601020024: ['HW31'],
  9902010021: ['HW02', 'HW17', 'HW23', 'HW50'],
}

/** The wastes that a permit covers; one that several enterprises produce is listed once. */
export function permitWastes(licenseNo: string) {
  const rows = wasteCatalogue
    .filter(({ wasteType }) => categories[licenseNo]?.includes(wasteType))
    .map(({ wasteCode, wasteName, wasteType, dangerousChar }) => ({ id: `${licenseNo}${wasteCode}${wasteName}`, licenseNo, wasteCode, wasteName, wasteType, dangerousChar }))
  return [...new Map(rows.map(row => [row.id, row])).values()].sort((a, b) => a.wasteCode.localeCompare(b.wasteCode))
}

function transportUnits({ db, body }: Call) {
  return enterpriseRegister(db).filter(unit => !!unit.transQualification && isWithin(unit.dwszqx, body.area ?? '') && matches(unit, body, 'dwmc'))
}

/** Authorities choose among the operators of their own province. */
function operatorPermits({ db, account, body }: Call) {
  const province = enterpriseOf(db, account.enterprise)!.area.slice(0, 2)
  return permits(db)
    .filter(permit => (body.queryFlag !== 'province' || isWithin(permit.countyCode, province))
      && isWithin(permit.countyCode, body.area ?? '') && matches(permit, body, 'unitName', 'licenseNo', 'linkMan', 'isEnable'))
    .map(permit => ({ ...permit, authorizedWasteType: (categories[permit.licenseNo] ?? []).join(',') }))
}

export const unitSearchRoutes: RouteGroup = (business) => {
  business.post('/tEntEnterprise/getInfo', ({ db, body }) => enterpriseRegister(db)
    .find(({ qybh }) => qybh === body.qybh) ?? refuse('没有找到该企业'))
  business.list('/tEntEnterprise/transUnit', transportUnits)
  business.list('/tCerCerbase/manage', operatorPermits)
  business.list('/tCerCerbaseWaste/manageWaste', ({ body }) => permitWastes(String(body.licenseNo)))
}

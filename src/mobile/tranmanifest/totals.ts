import type { Filter } from './listRoles'
import { is } from '../../records/codes'

/** The server sums up by the whole form of its own query page; what the list doesn't ask for stays empty. */
const form = [
  'areaCode',
  'bjenddate',
  'bjstartdate',
  'citycode',
  'countrycode',
  'dataSource',
  'disposal',
  'enddate',
  'enterName',
  'hyfl1',
  'hyfl2',
  'hyfl3',
  'hyfl4',
  'jareaCode',
  'jcitycode',
  'jcountrycode',
  'jprovincecode',
  'platenumbe',
  'provincecode',
  'startdate',
  'tranManifestType',
  'tranPlanNo',
  'wasteType',
  'wastecode',
  'wastename',
  'yunitname',
]

/** What is summed up above a list with this filter. */
export function totalsForm({ paperno, resPaperno, status, unitname, junitname = '', belmar, jtime }: Filter, roleType: string, enterprise: string) {
  return {
    ...Object.fromEntries(form.map(field => [field, ''])),
    roleType,
    paperno,
    resPaperno,
    status,
    unitname,
    munitname: junitname,
    ...jtime ? { bjstartdate: jtime, bjenddate: jtime } : {},
    ...is(belmar, 1) ? { enterId: enterprise, jenterid: enterprise, dataSource: '8' } : {},
  }
}

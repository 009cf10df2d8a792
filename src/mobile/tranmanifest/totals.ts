import type { ManifestFilter } from './listRoles'
import { is } from '../../records/codes'

/** The server expects every field of its own query form; those that the list doesn't use stay empty. */
const queryFields = [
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

/** The request for the totals above a list with this filter. */
export function totalsParams({ paperno, resPaperno, status, unitname, junitname = '', belmar, jtime }: ManifestFilter, roleType: string, enterprise: string) {
  return {
    ...Object.fromEntries(queryFields.map(field => [field, ''])),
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

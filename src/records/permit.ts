import { is } from './codes'

/** What an operator may receive: the servers' `tCerCerbase`. */
export interface Permit {
  id: string
  enterId: string
  licenseNo: string
  unitName: string
  orgCode: string
  legalRepresentative: string
  provinceCode: string
  cityCode: string
  countyCode: string
  residence: string
  linkMan: string
  linkManTel: string
  licenseType: string
  /** The kind of operator, a code of `jydwlb`. */
  bussUnitType: string
  licenseAward: string
  firstAwardDate: string
  licenseAwardDate: string
  validBeginDate: string
  validEndDate: string
  facilitiesProvinceCode: string
  facilitiesCityCode: string
  facilitiesAreaCode: string
  facilitiesAddress: string
  longitude: string
  latitude: string
  version: string
  /** "1": in force. */
  isEnable: string
  /** "0" draft, "1" waits for the city, "4" for the province, "2" passed, "3" refused. */
  licenseStatus: string
  /** "1": waste needs a test report before it can be received. */
  cerbasetype: string
}

interface Auditor {
  userLevel?: string
  /** May take the first audit. Cities always may; so may counties that the province administers itself. */
  canAuditFirst: boolean
}

/** Whether it is this authority's turn to audit a permit. */
export function isAuditedBy({ licenseStatus }: Pick<Permit, 'licenseStatus'>, { userLevel, canAuditFirst }: Auditor) {
  return is(licenseStatus, 1) ? canAuditFirst || is(userLevel, 2) : is(licenseStatus, 4) && is(userLevel, 1)
}

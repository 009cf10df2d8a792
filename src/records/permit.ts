import { is } from './codes'

/** What an operator may receive: the servers' `tCerCerbase`. */
export interface Permit {
  id: string
  licenseNo: string
  unitName: string
  version?: string | null
  /** "1": in force. */
  isEnable: string
  /** Audit state: "1" waits for the city, "4" for the province. */
  licenseStatus?: string
  legalRepresentative?: string | null
  licenseAward?: string | null
  licenseAwardDate?: string | null
  validBeginDate?: string | null
  validEndDate?: string | null

  [field: string]: unknown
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

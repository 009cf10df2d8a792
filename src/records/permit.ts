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

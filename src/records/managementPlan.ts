/** What an enterprise plans to do with its waste in one year: the servers' `tManageEnterprise`. */
export interface ManagementPlan {
  id: string
  /** Four digits. */
  years: string
  unitName: string
  versionNo?: string | null
  /** Audit state, "1" while it waits for the audit. */
  status: string
  updateDate?: string | null
  /** "0" key supervision, "1" simplified, "2" registered. */
  manageType: string
  planNo?: string
}

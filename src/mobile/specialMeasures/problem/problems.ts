import type { RectificationRecord } from '../../../records/campaign/rectification'

/** A screening or a recheck that found problems. */
export interface ProblemInvestigationRow {
  pkId: string
  dwmc: string
  szsf: string
  szcs: string
  szqx: string
  /** "1" a screening, "2" a recheck. */
  type: string
  pcsj: string
  wtsl: number
  /** How many of its problems are rectified. */
  wcsl: number
  createId?: string
}

/** What identifies such a record. */
export type ProblemInvestigation = Pick<ProblemInvestigationRow, 'pkId' | 'dwmc' | 'createId'>

/** A problem whose deadline is near or has passed. */
export interface WarningRow extends ProblemInvestigation, Pick<ProblemInvestigationRow, 'szsf' | 'szcs' | 'szqx'>,
  Pick<RectificationRecord, 'dataFrom' | 'checkContents' | 'problem' | 'correctiveAction' | 'correctiveDate'> {
  createDate: string
  /** The recheck that found it, if not the screening. */
  checkId?: string
  pgr: string
  zhry: string
  pgbm: string
  phone: string
}

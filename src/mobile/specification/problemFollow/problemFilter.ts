import type { SearchFilter } from '../../../ui/list/searchFilter'
import { sessionValue } from '../../../shell/session'
import { initParams, requestedAreaCode } from '../../../ui/list/searchFilter'

/** The filter of the problem list. In its numeric fields, 0 stands for all. */
export interface ProblemFilter extends SearchFilter {
  /** When the enterprise was assessed. */
  startDate: string
  endDate: string
  checkerName: string
  /** 1 not all rectified yet, 2 rectified. */
  proStatus: 0 | 1 | 2
  /** 1 overdue, 2 not. */
  sfcq: 0 | 1 | 2
  /** 1 with an extended deadline, 2 without. */
  sfyq: 0 | 1 | 2
  /** The kind of enterprise. */
  type: 0 | 1 | 2 | 3
}

export const initialFields: Omit<ProblemFilter, keyof SearchFilter> = { startDate: '', endDate: '', checkerName: '', proStatus: 1, sfcq: 1, sfyq: 1, type: 0 }

/** The filter that the filter screen passes to the list. */
export const queryData = sessionValue<ProblemFilter>()

export const initialFilter = (): ProblemFilter => ({ ...initParams(), ...initialFields })

export function requestParams(filter: ProblemFilter) {
  const { dwmc, type, sfcq, sfyq, checkerName, proStatus, startDate, endDate } = filter
  return { dwmc, areaCode: requestedAreaCode(filter), type, sfcq, sfyq, checkerName, proStatus, startDate, endDate }
}

/** An assessment that found problems. */
export interface ProblemAssessmentRow {
  pkId: string
  dwmc: string
  qhmc: string
  pcsj: string
  /** The user who made it. */
  creatorId: string
  wtsl: number | string
  /** How many of the problems are rectified. */
  wcsl: number | string
}

import type { AssessmentRow } from './record'
import dayjs from 'dayjs'
import { is } from '../codes'
import { changeDateValue, datePattern } from '../dates'

/** The request to return an assessment, and the decision on it. */
export interface ReturnInfo {
  assessmentId: string
  returnReason: string
  returnDate?: string
  auditResult?: '同意' | '不同意'
  auditReason?: string
  auditName?: string
  auditDate?: string
  auditClass?: string
}

export const draft = '0'
export const submitted = '1'
export const returnAsked = '2'
export const returned = '3'
export const refused = '4'

export const statusNames: Record<string, string> = {
  [draft]: '暂存',
  [submitted]: '提交',
  [returnAsked]: '申请退回',
  [returned]: '已退回',
  [refused]: '审批不通过',
}

const maxDays = 30

/** The deadline shown for requesting a return: a month after the submission. There is none if the assessor can't request it: only once, within 30 days and the same year. */
export function returnDeadline(row: AssessmentRow, { id }: { id: string }, now = dayjs()) {
  const sent = dayjs(changeDateValue(row.sendDate))
  const isOpen = is(row.creatorId, id) && is(row.dataStatus, submitted) && is(row.thcs, 0) && is(row.assessmentType, 2)
    && Number(row.years) === now.year() && now.diff(sent, 'day') < maxDays
  if (!isOpen)
    return
  const day = sent.add(1, 'month')
  return day.year() === now.year() ? day.format(datePattern) : `${now.year()}-12-31`
}

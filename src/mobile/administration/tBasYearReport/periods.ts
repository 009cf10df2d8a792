import { is } from '../../../records/codes'

export const sendStatuses = { 1: '已上报', 0: '未上报' }

export const months = Array.from({ length: 12 }, (_, month) => ({ code: String(month + 1), value: `${month + 1}月` }))

/** The year, month or quarter that a declaration is about. */
export interface Period {
  year: string
  declarationType?: string
  declarationSubtype?: string
}

export function periodOf({ year, declarationType, declarationSubtype }: Period) {
  const parts: Record<string, string> = { 2: `${declarationSubtype}月`, 3: `${declarationSubtype}季度` }
  return `${year}年${parts[declarationType!] ?? ''}`
}

/** The heading above the details of who filed a declaration. */
export function headingOf(period: Period) {
  const isQuarter = is(period.declarationType, 3)
  return `${isQuarter ? `${period.year}年第${period.declarationSubtype}季度` : periodOf(period)}填报信息`
}

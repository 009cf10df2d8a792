/** Some servers send codes as strings, others as numbers. */
export type Code = string | number

/** Whether a value is one of these codes, as a string or a number; a missing value counts as ''. */
export const is = (value: unknown, ...codes: Code[]) => codes.some(code => String(code) === String(value ?? ''))

/** Turns the numbers of a stored record into strings, as form fields hold them. Only timestamps in milliseconds stay numbers. */
export function numbersToStrings<T>(record: T): T {
  return record && JSON.parse(JSON.stringify(record, (_, value) => typeof value === 'number' && value < 1e11 ? String(value) : value))
}

/** One entry of a code table in list form. */
export interface CodeItem {
  code: string
  /** The label. */
  value: string
  index: number
}

export type CodeTable = Record<string, string>

/** The names of the tables in the server's code list. */
export type CodeType
  = 'physical' | 'packageType' | 'czlyfs' | 'industryProductSource'
    | 'tranStatus' | 'isConduit' | 'clyj' | 'wymd' | 'transType' | 'transPlanStatus' | 'transPlanStatusNext'
    | 'qygm' | 'gmjjlx' | 'gllb' | 'goodsTranCompany' | 'yapprovelstatus' | 'jydwlb' | 'permitType' | 'cerbaseUtilizeDisposal' | 'licenseStatus' | 'managePlanApproval' | 'managePlanApproval1'
    | 'yearsReportStatus' | 'yearsReportStatus1' | 'yearsReportStatusWaste' | 'manageYearsReportStatus'
    | 'assessmentType' | 'superviseType' | 'isapply' | 'evaluationResult'
    | 'batteryBand' | 'batteryCode' | 'batteryType' | 'cellType' | 'source' | 'batteryPointInboundStatus' | 'batteryPointOutboundStatus'
    | 'noticeType' | 'knowledgeType' | 'sf'

/** Lists a table in the order of its codes, compared as strings. Only "sf" is reversed, so that yes comes before no. */
export function codeItems(codeType: string, table?: CodeTable | CodeItem[] | null): CodeItem[] {
  if (!table || Array.isArray(table))
    return table || []
  const items = Object.keys(table).sort().map((code, index) => ({ code, value: table[code], index }))
  return codeType === 'sf' ? items.reverse() : items
}

export const yesNo: CodeTable = { 1: '是', 0: '否' }
export const yesNoOptions = codeItems('sf', yesNo)

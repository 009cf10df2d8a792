/** One server writes a code as a text, another one as a number. */
export type Code = string | number

/** Whether a value is one of these codes, however it was written; nothing equals nothing. */
export const is = (value: unknown, ...codes: Code[]) => codes.some(code => String(code) === String(value ?? ''))

/** A stored record for a form, where all that is typed or chosen is a text: so is what a server wrote as a number. Only times in milliseconds stay as they came. */
export function asTexts<T>(record: T): T {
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

/** Yes stands before no; every other table is listed by code, and codes compare as texts. */
export function codeItems(codeType: string, table?: CodeTable | CodeItem[] | null): CodeItem[] {
  if (!table || Array.isArray(table))
    return table || []
  const items = Object.keys(table).sort().map((code, index) => ({ code, value: table[code], index }))
  return codeType === 'sf' ? items.reverse() : items
}

export const yesNo: CodeTable = { 1: '是', 0: '否' }
export const yesOrNo = codeItems('sf', yesNo)

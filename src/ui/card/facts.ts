import type { CodeType } from '../../records/codes'
import { valueCode } from '../../shell/codes'

type FactValue = string | number | null | undefined

/**
 * The lines that a card shows about a record. Each has a label, a field of the record or a function of it (`false` leaves the line out),
 * and, if the value must be translated, the name of its code table, a table of the card's own, or a function.
 */
export type Facts<T> = readonly [
  label: string,
  value: (keyof T & string) | ((record: T) => FactValue | false),
  format?: CodeType | Record<string, string> | ((value: any) => FactValue),
][]

export type Line = [label: string, value: FactValue]

const isEmpty = (value: unknown) => value === undefined || value === null || value === ''

/** The lines as they are shown. Until the record is loaded, they have only labels; with `isBrief`, those without a value are left out. */
export function linesOf<T extends object>(record: T | null | undefined, facts: Facts<T>, isBrief = false): Line[] {
  return facts
    .map(([label, value, format]) => [label, record && formatted(typeof value === 'function' ? value(record) : record[value] as FactValue, format)] as Line)
    .filter(([, value]) => value as unknown !== false && !(isBrief && isEmpty(value)))
    .map(([label, value]) => [label, record && isEmpty(value) ? '–' : value])
}

function formatted(value: FactValue | false, format: Facts<any>[number][2]) {
  if (!format || isEmpty(value) || value === false)
    return value
  if (typeof format === 'function')
    return format(value)
  return typeof format === 'string' ? valueCode(format, value) : format[value!]
}

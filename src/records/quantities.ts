import Big from 'big.js'
import { is } from './codes'

/** "2" stands for barrels; every other unit is tonnes. */
export const unitName = (unit?: string | number | null) => is(unit, 2) ? '桶' : '吨'

/** Formats quantities with a unit; an empty quantity stays empty. */
export const inUnit = (unit: string) => (quantity?: string | number | null) => (quantity ?? '') === '' ? '' : `${quantity}${unit}`

/** A quantity with its unit, as cards show it. */
export const withUnit = (quantity?: string | number | null, unit?: string | number | null) => inUnit(unitName(unit))(quantity)

/** Digits, optionally with a decimal point and 1 to 6 digits behind it. */
export const isQuantity = (text: unknown) => /^\d+(?:\.\d{1,6})?$/.test(String(text ?? ''))

export const isWhole = (text: unknown) => /^\d+$/.test(String(text ?? ''))

/** Corrects obvious typing slips in a number: ".75" becomes 0.75, "1。5" and "1..5" become 1.5. Anything ambiguous stays as it is. */
export function normalizeNumber(text: unknown) {
  const number = String(text ?? '').normalize('NFKC').trim().replace(/\s*[.。]+\s*/g, '.').replace(/^\./, '0.')
  return /^\d+(?:\.\d+)?$/.test(number) ? number : String(text ?? '')
}

type Decimal = string | number | null | undefined

/** What is not a number counts as 0, as an empty field does. */
function big(value: Decimal) {
  try {
    return new Big(value || 0)
  }
  catch {
    return new Big(0)
  }
}

/** Sums, differences and products without rounding errors. */
export const add = (...values: Decimal[]) => values.reduce<Big>((sum, value) => sum.plus(big(value)), big(0)).toNumber()

export const subtract = (first: Decimal, ...rest: Decimal[]) => rest.reduce<Big>((difference, value) => difference.minus(big(value)), big(first)).toNumber()

export const multiply = (...values: Decimal[]) => values.reduce<Big>((product, value) => product.times(big(value)), big(1)).toNumber()

export const round = (value: Decimal, decimals: number) => big(value).round(decimals).toNumber()

/** A number without exponent notation, however small it is. */
export const toDecimalString = (value: Decimal) => big(value).toFixed()

import { is } from './codes'

/** The version number of a plan or permit. */
export const changeStrValue = (value?: string | number | null) => value || value === 0 ? `V${value}` : ''

/** A figure with two decimals; "0" and nothing stay as they are. */
export function keepTwoNum(value?: string | number | null) {
  return !value || is(value, 0) ? value : Number(value).toFixed(2)
}

const signs: Record<string, string> = { nbsp: ' ', lt: '<', gt: '>', amp: '&', quot: '"', ldquo: '“', rdquo: '”' }

/** The words of a formatted text. */
export function plainText(formatted?: string | null) {
  return (formatted ?? '').replace(/<\/?[a-z][^>]*>/gi, '').replace(/&(\w+);/g, (entity, name) => signs[name] ?? entity).trim()
}

/** A list of codes, which may go on in the next line after each comma. */
export const breakable = (codes?: string | null) => (codes ?? '').replaceAll(',', ',\u200B')

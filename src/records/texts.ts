import { is } from './codes'

/** The version number of a plan or permit. */
export const changeStrValue = (value?: string | number | null) => value || value === 0 ? `V${value}` : ''

/** A figure with two decimals; 0 and empty values stay as they are. */
export function keepTwoNum(value?: string | number | null) {
  return !value || is(value, 0) ? value : Number(value).toFixed(2)
}

const htmlEntities: Record<string, string> = {
  ...{ nbsp: ' ', lt: '<', gt: '>', amp: '&', quot: '"', ldquo: '“', rdquo: '”', lsquo: '‘', rsquo: '’' },
  ...{ mdash: '—', ndash: '–', hellip: '…', middot: '·', times: '×', le: '≤', ge: '≥' },
}

/** The text of an HTML string: tags removed, entities decoded. */
export function plainText(formatted?: string | null) {
  return (formatted ?? '').replace(/<\/?[a-z][^>]*>/gi, '').replace(/&(?:#(\d{1,6})|(\w+));/g, (entity, number, name) => number ? String.fromCodePoint(number) : htmlEntities[name] ?? entity).trim()
}

/** A list of codes that can wrap after each comma. */
export const breakable = (codes?: string | null) => (codes ?? '').replaceAll(',', ',\u200B')

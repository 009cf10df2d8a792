/** The version number of a plan or permit. */
export const changeStrValue = (value?: string | number | null) => value || value === 0 ? `V${value}` : ''

/** A figure with two decimals; "0" and nothing stay as they are. */
export function keepTwoNum(value?: string | number | null) {
  return !value || value === '0' ? value : Number(value).toFixed(2)
}

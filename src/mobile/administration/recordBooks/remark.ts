/** Splits a remark into pairs of name and value. A value may contain ":" itself. */
export function pairsOf(remark: string) {
  return remark.split(',').map((pair) => {
    const [name, ...value] = pair.split(':')
    return [name, value.join(':')]
  })
}

/** What a remark says, pair by pair. A value keeps its own ":". */
export function pairsOf(remark: string) {
  return remark.split(',').map((pair) => {
    const [name, ...value] = pair.split(':')
    return [name, value.join(':')]
  })
}

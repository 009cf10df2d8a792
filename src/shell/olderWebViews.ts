/** What the app uses and web views before version 92 lack. */
function at<T>(this: ArrayLike<T>, index: number): T | undefined {
  return this[index < 0 ? this.length + index : index]
}

for (const { prototype } of [Array, String]) {
  if (!('at' in prototype))
    Object.defineProperty(prototype, 'at', { value: at, configurable: true, writable: true })
}

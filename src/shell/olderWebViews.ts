/** What the app uses and web views before version 92 lack. */
function at<T>(this: ArrayLike<T>, index: number): T | undefined {
  return this[index < 0 ? this.length + index : index]
}

for (const { prototype } of [Array, String]) {
  if (!('at' in prototype))
    Object.defineProperty(prototype, 'at', { value: at, configurable: true, writable: true })
}

/** Before iOS 16, Safari loads a page anew that is pulled down: the sign-in goes, and all that was filled in. */
if (!CSS.supports('overscroll-behavior', 'none')) {
  let [startX, startY] = [0, 0]
  addEventListener('touchstart', ({ touches: [{ clientX, clientY }] }) => [startX, startY] = [clientX, clientY], { passive: true })
  addEventListener('touchmove', (event) => {
    const [{ clientX, clientY }, second] = event.touches
    const isPulled = clientY - startY > Math.abs(clientX - startX)
    // Two fingers enlarge the page, and one moves what is enlarged, or lies above the keyboard.
    const isMoved = second || visualViewport!.pageTop > 0 || event.composedPath().some(place => (place as Element).scrollTop > 0)
    if (isPulled && !isMoved && event.cancelable)
      event.preventDefault()
  }, { passive: false })
}

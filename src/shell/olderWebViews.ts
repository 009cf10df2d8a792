/** A polyfill: web views before version 92 lack this method. */
function at<T>(this: ArrayLike<T>, index: number): T | undefined {
  return this[index < 0 ? this.length + index : index]
}

for (const { prototype } of [Array, String]) {
  if (!('at' in prototype))
    Object.defineProperty(prototype, 'at', { value: at, configurable: true, writable: true })
}

/** Before iOS 16, Safari reloads a page that is pulled down, which would lose the sign-in and everything filled in. */
if (!CSS.supports('overscroll-behavior', 'none')) {
  let [startX, startY] = [0, 0]
  addEventListener('touchstart', ({ touches: [{ clientX, clientY }] }) => [startX, startY] = [clientX, clientY], { passive: true })
  addEventListener('touchmove', (event) => {
    const [{ clientX, clientY }, secondTouch] = event.touches
    const isPulled = clientY - startY > Math.abs(clientX - startX)
    // Allowed: zooming with two fingers, and scrolling back in a list or a page that is zoomed in or shifted by the keyboard.
    const isAllowed = secondTouch || visualViewport!.pageTop > 0 || event.composedPath().some(element => (element as Element).scrollTop > 0)
    if (isPulled && !isAllowed && event.cancelable)
      event.preventDefault()
  }, { passive: false })
}

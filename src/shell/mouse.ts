/** The wheels of a date, and the cross that empties a search, answer only fingers: at a computer the mouse is one. */
addEventListener('pointerdown', (start) => {
  const target = start.target as Element
  if (start.pointerType !== 'mouse' || start.button || !target.closest('.van-picker, .van-field__clear'))
    return
  const touch = (type: string, finger: PointerEvent) => target.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { touches: [finger] }))
  // While it hardly moves, it clicks.
  const move = (event: PointerEvent) => Math.abs(event.clientY - start.clientY) < 5 || touch('touchmove', event)
  touch('touchstart', start)
  // The cursor stays where it is.
  start.preventDefault()
  addEventListener('pointermove', move)
  addEventListener('pointerup', (end) => {
    removeEventListener('pointermove', move)
    touch('touchend', end)
  }, { once: true })
})

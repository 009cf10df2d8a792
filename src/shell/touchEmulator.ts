/** Pickers and the clear button of a field only react to touch events, so mouse input is passed on to them as touches. */
addEventListener('pointerdown', (start) => {
  const target = start.target as Element
  if (start.pointerType !== 'mouse' || start.button || !target.closest('.van-picker, .van-field__clear'))
    return
  const touch = (type: string, finger: PointerEvent) => target.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { touches: [finger] }))
  // A movement of less than 5 pixels still counts as a click.
  const move = (event: PointerEvent) => Math.abs(event.clientY - start.clientY) < 5 || touch('touchmove', event)
  touch('touchstart', start)
  // Keeps the focus in the text field.
  start.preventDefault()
  addEventListener('pointermove', move)
  addEventListener('pointerup', (end) => {
    removeEventListener('pointermove', move)
    touch('touchend', end)
  }, { once: true })
})

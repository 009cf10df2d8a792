const ends = new WeakMap<HTMLElement, number>()

/** For a moment, as what has just appeared: the finger may be on its way to what stood there before. */
export function refuseTaps(element: HTMLElement, seconds = Number.parseFloat(getComputedStyle(element).getPropertyValue('--unread') || '0.4')) {
  clearTimeout(ends.get(element))
  element.style.pointerEvents = 'none'
  ends.set(element, window.setTimeout(takeTaps, seconds * 1000, element))
}

export function takeTaps({ style }: HTMLElement) {
  style.pointerEvents = ''
}

const timers = new WeakMap<HTMLElement, number>()

/** Ignores taps on an element whose content has just appeared or moved: for a moment, they may be meant for what was there before. */
export function blockTaps(element: HTMLElement, seconds = Number.parseFloat(getComputedStyle(element).getPropertyValue('--tap-delay') || '0.4')) {
  clearTimeout(timers.get(element))
  element.style.pointerEvents = 'none'
  timers.set(element, window.setTimeout(allowTaps, seconds * 1000, element))
}

export function allowTaps({ style }: HTMLElement) {
  style.pointerEvents = ''
}

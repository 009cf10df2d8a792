/**
 * How much room there is, in letters beside each other: a small phone with large letters has as little as a narrow one.
 * Styles ask by these classes of the root element, because older web views have no container queries,
 * and no media query knows the size of the phone's letters.
 */
const rooms: Record<string, (letters: number) => boolean> = {
  /** A row's value stands below its label. */
  tight: letters => letters < 18,
  /** So does a field below its label. */
  narrow: letters => letters < 22.5,
  /** A value stands beside its label, not at the far edge. */
  wide: letters => letters >= 38,
}

/** The size in which the app's texts are written, before the phone enlarges them. */
const written = 15

/** Keeps the classes right while the window or the letters change. `letter` is as wide as one of them. */
export function watchRoom(frame: HTMLElement, letter: HTMLElement) {
  const observer = new ResizeObserver(() => {
    const { classList, style } = document.documentElement
    const { width } = letter.getBoundingClientRect()
    for (const [name, isSo] of Object.entries(rooms))
      classList.toggle(name, isSo(frame.clientWidth / width))
    style.setProperty('--enlarged', String(width / written))
  })
  observer.observe(frame)
  observer.observe(letter)
}

/**
 * Classes of the root element that tell how many characters fit side by side, given the screen's width and the phone's font size.
 * Styles use them because older web views have no container queries,
 * and media queries don't know the phone's font size.
 */
const breakpoints: Record<string, (characters: number) => boolean> = {
  /** A row's value stands below its label. */
  tight: characters => characters < 18,
  /** A form field also stands below its label. */
  narrow: characters => characters < 22.5,
  /** A value stands beside its label, not at the far edge. */
  wide: characters => characters >= 38,
}

/** The app's font size in pixels, before the phone enlarges it. */
const baseFontSize = 15

/** Updates the classes when the window or the font size changes. `character` is an element as wide as one character. */
export function watchBreakpoints(frame: HTMLElement, character: HTMLElement) {
  const observer = new ResizeObserver(() => {
    const { classList, style } = document.documentElement
    const { width } = character.getBoundingClientRect()
    for (const [name, matches] of Object.entries(breakpoints))
      classList.toggle(name, matches(frame.clientWidth / width))
    style.setProperty('--enlarged', String(width / baseFontSize))
  })
  observer.observe(frame)
  observer.observe(character)
}

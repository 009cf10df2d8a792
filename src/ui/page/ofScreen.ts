import { inject } from 'vue'
import { stepKey } from '../../shell/router'

/** Gives all parts of a screen that are being set up the same thing. */
export function ofScreen<T>(make: () => T) {
  const made = new WeakMap<object, T>()
  return () => {
    const screen = inject(stepKey, undefined) ?? {}
    if (!made.has(screen))
      made.set(screen, make())
    return made.get(screen)!
  }
}

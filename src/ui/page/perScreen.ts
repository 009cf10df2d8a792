import { inject } from 'vue'
import { screenKey } from '../../shell/router'

/** Creates one value per screen, shared by all components that ask for it during setup. */
export function perScreen<T>(make: () => T) {
  const made = new WeakMap<object, T>()
  return () => {
    const screen = inject(screenKey, undefined) ?? {}
    if (!made.has(screen))
      made.set(screen, make())
    return made.get(screen)!
  }
}

import { inject } from 'vue'
import { stepKey } from '../../shell/router'

/** Creates one value per screen, shared by all components that ask for it during setup. */
export function ofScreen<T>(make: () => T) {
  const made = new WeakMap<object, T>()
  return () => {
    const screen = inject(stepKey, undefined) ?? {}
    if (!made.has(screen))
      made.set(screen, make())
    return made.get(screen)!
  }
}

import { inject } from 'vue'
import { screenKey } from '../../shell/router'

/** Creates one value per screen, shared by all components that ask for it during setup. In a layer above the screens, each component gets its own. */
export function perScreen<T>(create: () => T) {
  const values = new WeakMap<object, T>()
  return () => {
    const screen = inject(screenKey, undefined) ?? {}
    if (!values.has(screen))
      values.set(screen, create())
    return values.get(screen)!
  }
}

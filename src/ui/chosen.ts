import { computed, shallowReactive } from 'vue'

/** Cards chosen by a tap: each stands once, in the order of choice, also when a search brings its row again. */
export function useChosen<T extends object>(keyOf: (row: T) => unknown) {
  const chosen = shallowReactive(new Map<unknown, T>())
  return {
    rows: computed(() => [...chosen.values()]),
    has: (row: T) => chosen.has(keyOf(row)),
    add: (row: T) => void chosen.set(keyOf(row), row),
    remove: (row: T) => void chosen.delete(keyOf(row)),
    toggle(row: T) {
      if (!chosen.delete(keyOf(row)))
        chosen.set(keyOf(row), row)
    },
    clear: () => chosen.clear(),
  }
}

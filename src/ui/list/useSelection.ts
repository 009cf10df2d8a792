import { computed, shallowReactive } from 'vue'

/** The chosen rows of a list, in the order of choosing. A row that is loaded again by a later search isn't added twice. */
export function useSelection<T extends object>(keyOf: (row: T) => unknown) {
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
    /** Replaces chosen rows by their current versions, and deselects those that are gone. */
    refresh(oldRows: T[], newRows: T[]) {
      const rows = new Map(newRows.map(row => [keyOf(row), row]))
      for (const key of oldRows.map(keyOf).filter(key => chosen.has(key)))
        rows.has(key) ? chosen.set(key, rows.get(key)!) : chosen.delete(key)
    },
  }
}

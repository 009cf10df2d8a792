import type { Dayjs } from 'dayjs'
import type { Edition } from '../src/records/editions'
import dayjs from 'dayjs'

/** The records of one edition: seeded on first use, lost when the process ends. */
export interface World {
  edition: Edition
  /** When this world was created; the times in its seed are relative to it. */
  seeded: Dayjs
  /** Live sign-ins: token to account name. */
  tokens: Map<string, string>
}

export function createWorld(edition: Edition): World {
  return { edition, seeded: dayjs(), tokens: new Map() }
}

/**
 * A table of records: `const wastes = table(() => [...])`, then `wastes(world)` is its live array.
 * Each world gets its own copy of the seed.
 */
export function table<T extends object>(seed: (world: World) => T[]) {
  const rows = new WeakMap<World, T[]>()
  return (world: World): T[] => {
    if (!rows.has(world)) {
      rows.set(world, [])
      rows.get(world)!.push(...structuredClone(seed(world)))
    }
    return rows.get(world)!
  }
}

let lastId = 100000

/** Ids are unique over all families and never reused. */
export const newId = () => String(++lastId)

import type { Dayjs } from 'dayjs'
import type { Edition } from '../src/records/editions'
import dayjs from 'dayjs'

/** The records of one edition: seeded when first asked for, gone with the process. */
export interface World {
  edition: Edition
  /** When its seed was made: all its times are counted from here. */
  seeded: Dayjs
  /** Live sign-ins: token to account name. */
  tokens: Map<string, string>
}

export function createWorld(edition: Edition): World {
  return { edition, seeded: dayjs(), tokens: new Map() }
}

/**
 * A family of records: `const wastes = table(() => [...])`, then `wastes(world)` is its live array.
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

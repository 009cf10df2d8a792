import type { Dayjs } from 'dayjs'
import type { Edition } from '../src/records/editions'
import dayjs from 'dayjs'

/** The records of one edition: seeded on first use, lost when the process ends. */
export interface Database {
  edition: Edition
  /** When this database was created; the times in its seed are relative to it. */
  seededAt: Dayjs
  /** Live sign-ins: token to account name. */
  tokens: Map<string, string>
}

export function createDatabase(edition: Edition): Database {
  return { edition, seededAt: dayjs(), tokens: new Map() }
}

/**
 * A table of records: `const wastes = table(() => [...])`, then `wastes(db)` is its live array.
 * Each database gets its own copy of the seed.
 */
export function table<T extends object>(seed: (db: Database) => T[]) {
  const rows = new WeakMap<Database, T[]>()
  return (db: Database): T[] => {
    if (!rows.has(db)) {
      rows.set(db, [])
      rows.get(db)!.push(...structuredClone(seed(db)))
    }
    return rows.get(db)!
  }
}

let lastId = 100000

/** Ids are unique across all tables and never reused. */
export const newId = () => String(++lastId)

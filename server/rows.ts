import type { Call } from './api'
import type { Database } from './db'
import { refuse } from './api'
import { isWithin } from './areas'
import { enterpriseOf } from './people'

export const tonnes = '3'
export const barrels = '2'

/** The rows of the user's own enterprise. */
export function ownRows<T extends { enterid: string }>(rows: (db: Database) => T[], { db, account }: Call) {
  return rows(db).filter(({ enterid }) => enterid === account.enterprise)
}

/** An enterprise sees its own rows; an authority sees those of all enterprises in its area, or in the requested part of it. */
export function visibleRows<T extends { enterid: string }>(rows: T[], { db, account, body }: Call) {
  if (!account.authority)
    return rows.filter(({ enterid }) => enterid === account.enterprise)
  const areas = [enterpriseOf(db, account.enterprise)!.area, body.areaCode ?? '']
  return rows.filter(({ enterid }) => areas.every(area => isWithin(enterpriseOf(db, enterid)?.area ?? '', area)))
}

/** Whether these fields of a row contain the requested texts; an empty text matches everything. */
export function matches<T extends object>(row: T, filters: Record<string, any>, ...fields: (keyof T & string)[]) {
  return fields.every(field => String(row[field] ?? '').includes(String(filters[field] ?? '').trim()))
}

/** Converts rows to the format of some servers: codes as numbers, empty values as null. */
export function withNumericCodes(rows: object[]) {
  const convert = (value: unknown) => value === '' ? null : /^\d$/.test(String(value)) ? Number(value) : value
  return rows.map(row => Object.fromEntries(Object.entries(row).map(([field, value]) => [field, convert(value)])))
}

/** Refuses a request that lacks a required field, with the message for the first one missing. */
export function requireFields(body: Record<string, any>, required: Record<string, string>) {
  const missing = Object.keys(required).find(field => !body[field])
  if (missing)
    refuse(required[missing])
}

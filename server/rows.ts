import type { Call } from './api'
import type { World } from './world'
import { refuse } from './api'
import { isWithin } from './areas'
import { enterpriseOf } from './people'

export const tonnes = '3'
export const barrels = '2'

/** The rows of the enterprise that asks. */
export function ownRows<T extends { enterid: string }>(rows: (world: World) => T[], { world, account }: Call) {
  return rows(world).filter(({ enterid }) => enterid === account.enterprise)
}

/** An enterprise sees its own rows, an authority those of the enterprises in the area that it asks for, within its own. */
export function inSight<T extends { enterid: string }>(rows: T[], { world, account, body }: Call) {
  if (!account.authority)
    return rows.filter(({ enterid }) => enterid === account.enterprise)
  const areas = [enterpriseOf(world, account.enterprise)!.area, body.areaCode ?? '']
  return rows.filter(({ enterid }) => areas.every(area => isWithin(enterpriseOf(world, enterid)?.area ?? '', area)))
}

/** Whether a row holds the texts that were asked for in these fields; an empty one doesn't narrow. */
export function holds<T extends object>(row: T, asked: Record<string, any>, ...fields: (keyof T & string)[]) {
  return fields.every(field => String(row[field] ?? '').includes(String(asked[field] ?? '').trim()))
}

/** Rows as some servers write them: their codes are numbers, and what is missing is null. */
export function inNumbers(rows: object[]) {
  const written = (value: unknown) => value === '' ? null : /^\d$/.test(String(value)) ? Number(value) : value
  return rows.map(row => Object.fromEntries(Object.entries(row).map(([field, value]) => [field, written(value)])))
}

/** Refuses a record of which something is missing, in the words for the first such field. */
export function demand(body: Record<string, any>, required: Record<string, string>) {
  const missing = Object.keys(required).find(field => !body[field])
  if (missing)
    refuse(required[missing])
}

import type { Call } from './api'
import type { World } from './world'

export const tonnes = '3'
export const barrels = '2'

/** The rows of the enterprise that asks. */
export function ownRows<T extends { enterid: string }>(rows: (world: World) => T[], { world, account }: Call) {
  return rows(world).filter(({ enterid }) => enterid === account.enterprise)
}

/** Whether a row holds the texts that were asked for in these fields; an empty one doesn't narrow. */
export function holds<T extends object>(row: T, asked: Record<string, any>, ...fields: (keyof T & string)[]) {
  return fields.every(field => String(row[field] ?? '').includes(String(asked[field] ?? '').trim()))
}

import type { AreaNode } from '../records/areas'
import type { CodeItem, CodeTable } from '../records/codes'
import { namesOf } from '../records/areas'
import { codeItems } from '../records/codes'
import { $webhttp } from './http'
import { $locals } from './locals'

type Tables = Record<string, CodeTable | CodeItem[]>

let asked: Promise<Tables> | undefined

/** Screens that ask at the same time share one reply; a later screen gets the present tables. */
function fetchTables() {
  asked ??= $webhttp.get<Tables>('/codeList/codeList').finally(() => asked = undefined)
  return asked
}

export const $codehttp = {
  /** A code table as the server has it now. */
  getCode: async (codeType: string) => codeItems(codeType, (await fetchTables())?.[codeType]),
}

/** The large tables that came with the sign-in: each is read once, and again when the next sign-in has brought another. */
const read = new Map<string, { text: string | null, table: unknown }>()

function stored<T>(key: string): T | null {
  const text = $locals.get(key)
  if (read.get(key)?.text !== text)
    read.set(key, { text, table: $locals.getObject(key) })
  return read.get(key)?.table as T | null
}

/** A code table as it came with the sign-in. */
export const storedCodes = (codeType: string) => codeItems(codeType, stored<Tables>('codelist')?.[codeType])

export const storedAreas = () => stored<AreaNode[]>('areacode') ?? []

/** The names of a province, its city and its county, for screens that join them in their own way. */
export const areaLabels = (...codes: unknown[]) => namesOf(storedAreas(), codes)

/** The name of an area with those around it; none when its province isn't known. */
export const initProvince = (...codes: unknown[]) => areaLabels(...codes).filter(Boolean).join(' / ') || undefined

/** The label of a code, from the tables that came with the sign-in. */
export function valueCode(codeType: string, code?: string | number | null): string {
  return storedCodes(codeType).find(item => item.code === String(code))?.value ?? ''
}

import type { AreaNode } from '../records/areas'
import type { CodeItem, CodeTable } from '../records/codes'
import { shallowReactive, toRaw } from 'vue'
import { namesOf } from '../records/areas'
import { codeItems, is } from '../records/codes'
import { $webhttp, serverKey } from './http'
import { $locals } from './locals'
import { keyOf } from './rsa'
import { sessionValue } from './session'

type Codes = Record<string, CodeTable | CodeItem[]>

/** What comes with a sign-in and stays on the phone, under these keys. */
const requests = {
  codelist: () => $webhttp.get('/codeList/codeList'),
  areacode: () => $webhttp.get('/codeList/areaCode'),
  bsSic: () => $webhttp.get('/codeList/bsSic'),
  wasteTypeList: () => $webhttp.post('/tBsHwcatalog/queryWasteType', ''),
}

type Key = keyof typeof requests
type Tables = Partial<Record<Key, any>>

const tables = shallowReactive<Tables>({})
const asked = new Map<Key, Promise<any>>()
const lastTry: Partial<Record<Key, number>> = {}
const pause = 10_000
let takesKey = true
const areOwn = sessionValue<boolean>()

/** A new user's tables take the place of the last one's. With the codes comes the key for the time of later requests. */
export async function renewTables(keys: Key[], options = { takesKey: true }) {
  takesKey = options.takesKey
  serverKey.present = undefined
  asked.clear()
  // Whoever signs in again may save at once what he had filled in, with the names of its codes: his own stay until the new ones come.
  if (!areOwn.value)
    keys.forEach(forget)
  areOwn.value = true
  const [first, ...others] = keys
  await fetchTable(first).catch(() => forget(first))
  others.forEach(fetchTable)
}

/** A table that is missing is asked for again by whoever needs it. */
function forget(key: Key) {
  $locals.remove(key)
  delete tables[key]
}

/** Whoever asks while a table is on its way gets the same. */
function fetchTable<T>(key: Key): Promise<T> {
  const known = asked.get(key)
  if (known)
    return known
  const reply: Promise<any> = requests[key]()
    // What comes late for the last user is no longer kept.
    .then(table => asked.get(key) === reply ? keep(key, table) : table)
    .finally(() => asked.get(key) === reply && asked.delete(key))
  asked.set(key, reply)
  return reply
}

function keep(key: Key, table: any) {
  $locals.setObject(key, table)
  tables[key] = table
  if (key === 'codelist' && takesKey)
    serverKey.present = keyOf(table?.specialCode?.e, table?.specialCode?.m)
  return table
}

/** A table as it came with the sign-in. One that is missing is asked for again; where a page shows it, it appears when it has come. */
export function storedTable<T>(key: Key): T | undefined {
  // Reading it from the phone is no change that pages must follow.
  toRaw(tables)[key] ??= $locals.getObject(key) ?? undefined
  if (!tables[key] && Date.now() - (lastTry[key] ?? 0) > pause) {
    lastTry[key] = Date.now()
    fetchTable(key)
  }
  return tables[key]
}

const codesOf = (codeType: string) => storedTable<Codes>('codelist')?.[codeType]

export const $codehttp = {
  /** A code table as the server has it now. */
  getCode: async (codeType: string) => codeItems(codeType, (await fetchTable<Codes | null>('codelist'))?.[codeType]),
}

/** A code table as it came with the sign-in. */
export const storedCodes = (codeType: string) => codeItems(codeType, codesOf(codeType))

/** The first level of the industries. */
export const industryClasses = () => industriesWithin(1)

/** The categories of hazardous waste. */
export const wasteTypes = () => storedTable<{ value: string, label: string }[]>('wasteTypeList') ?? []

export const storedAreas = () => storedTable<AreaNode[]>('areacode') ?? []

/** The names of a province, its city and its county; one that isn't known is empty. */
export const areaLabels = (...codes: unknown[]) => namesOf(storedAreas(), codes)

/** The name of an area with those around it; none when its province isn't known. */
export const initProvince = (...codes: unknown[]) => areaLabels(...codes).filter(Boolean).join(' / ') || undefined

type IndustryTables = Record<string, Record<string, any>>

/** The names of an industry's classes from the widest on, for screens that join them in their own way. */
export function industryLabels(...codes: (string | undefined)[]): string[] {
  const tables = storedTable<IndustryTables>('bsSic')
  return codes.map((code, level) => {
    const table = tables?.[`hyfl${level + 1}`]
    return (level ? table?.[codes[level - 1]!] : table)?.[code!] ?? ''
  })
}

/** The classes of an industry from the widest on, as far as they are known. */
export const industryPath = (...codes: (string | undefined)[]) => industryLabels(...codes).filter(Boolean).join('/')

/** The classes of an industry that lie in a wider one, or the widest ones. */
export function industriesWithin(level: number, wider?: string) {
  const table = storedTable<IndustryTables>('bsSic')?.[`hyfl${level}`]
  return codeItems(`hyfl${level}`, level === 1 ? table : table?.[wider!])
}

/** The label of a code, from the tables that came with the sign-in. */
export function valueCode(codeType: string, code?: string | number | null): string {
  const codes = codesOf(codeType)
  const label = Array.isArray(codes) ? codes.find(item => is(item.code, code ?? ''))?.value : codes?.[String(code)]
  return label ?? ''
}

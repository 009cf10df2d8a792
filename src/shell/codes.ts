import type { AreaNode } from '../records/areas'
import type { CodeItem, CodeTable, CodeType } from '../records/codes'
import { shallowReactive, toRaw } from 'vue'
import { namesOf } from '../records/areas'
import { codeItems, is } from '../records/codes'
import { $webhttp, serverKey } from './http'
import { $locals } from './locals'
import { publicKeyOf } from './rsa'
import { sessionValue } from './session'

type Codes = Record<string, CodeTable | CodeItem[]>

/** The tables that are fetched at sign-in and stored on the phone under these keys. */
const requests = {
  codelist: () => $webhttp.get('/codeList/codeList'),
  areacode: () => $webhttp.get('/codeList/areaCode'),
  bsSic: () => $webhttp.get('/codeList/bsSic'),
  wasteTypeList: () => $webhttp.post('/tBsHwcatalog/queryWasteType', ''),
}

type Key = keyof typeof requests
type Tables = Partial<Record<Key, any>>

const tables = shallowReactive<Tables>({})
const pendingRequests = new Map<Key, Promise<any>>()
const lastAttempts: Partial<Record<Key, number>> = {}
const retryInterval = 10_000
let shouldSetServerKey = true
const hasOwnTables = sessionValue<boolean>()

/** Fetches the tables anew at sign-in. The code list also brings the public key that encrypts the time of later requests. */
export async function reloadCodeTables(keys: Key[], options = { shouldSetServerKey: true }) {
  shouldSetServerKey = options.shouldSetServerKey
  serverKey.value = undefined
  pendingRequests.clear()
  // A user who signs in again may save an interrupted form at once, which needs the labels of its codes: their old tables stay until the new ones arrive.
  if (!hasOwnTables.value)
    keys.forEach(removeTable)
  hasOwnTables.value = true
  const [first, ...others] = keys
  await fetchTable(first).catch(() => removeTable(first))
  others.forEach(fetchTable)
}

/** Removes a stored table; it is fetched again when it is next needed. */
function removeTable(key: Key) {
  $locals.remove(key)
  delete tables[key]
}

/** Calls made while a table is loading share its request. */
function fetchTable<T>(key: Key): Promise<T> {
  const pending = pendingRequests.get(key)
  if (pending)
    return pending
  const request: Promise<any> = requests[key]()
    // A late response to a request from before this sign-in isn't stored.
    .then(table => pendingRequests.get(key) === request ? storeTable(key, table) : table)
    .finally(() => pendingRequests.get(key) === request && pendingRequests.delete(key))
  pendingRequests.set(key, request)
  return request
}

function storeTable(key: Key, table: any) {
  $locals.setObject(key, table)
  tables[key] = table
  if (key === 'codelist' && shouldSetServerKey)
    serverKey.value = publicKeyOf(table?.specialCode?.e, table?.specialCode?.m)
  return table
}

/** A table as it was stored at sign-in. A missing one is fetched again, and the pages that show it update when it arrives. */
export function storedTable<T>(key: Key): T | undefined {
  // Bypasses the proxy: filling this cache from local storage must not re-render the pages.
  toRaw(tables)[key] ??= $locals.getObject(key) ?? undefined
  if (!tables[key] && Date.now() - (lastAttempts[key] ?? 0) > retryInterval) {
    lastAttempts[key] = Date.now()
    fetchTable(key)
  }
  return tables[key]
}

const codesOf = (codeType: CodeType) => storedTable<Codes>('codelist')?.[codeType]

export const $codehttp = {
  /** A code table as the server has it now. */
  getCode: async (codeType: CodeType) => codeItems(codeType, (await fetchTable<Codes | null>('codelist'))?.[codeType]),
}

/** A code table as it came with the sign-in. */
export const storedCodes = (codeType: CodeType) => codeItems(codeType, codesOf(codeType))

/** The first level of the industries. */
export const industryClasses = () => industriesWithin(1)

/** The categories of hazardous waste. */
export const wasteTypes = () => storedTable<{ value: string, label: string }[]>('wasteTypeList') ?? []

export const storedAreas = () => storedTable<AreaNode[]>('areacode') ?? []

/** The names of a province, its city and its county; one that isn't known is empty. */
export const areaLabels = (...codes: unknown[]) => namesOf(storedAreas(), codes)

/** The names of a province, city and county as one text; undefined when the province isn't known. */
export const initProvince = (...codes: unknown[]) => areaLabels(...codes).filter(Boolean).join(' / ') || undefined

type IndustryTables = Record<string, Record<string, any>>

/** The names of an industry's classes, widest first, for screens that join them in their own way. */
export function industryLabels(...codes: (string | undefined)[]): string[] {
  const tables = storedTable<IndustryTables>('bsSic')
  return codes.map((code, level) => {
    const table = tables?.[`hyfl${level + 1}`]
    return (level ? table?.[codes[level - 1]!] : table)?.[code!] ?? ''
  })
}

/** The known classes of an industry joined by "/", widest first. */
export const industryPath = (...codes: (string | undefined)[]) => industryLabels(...codes).filter(Boolean).join('/')

/** The industry classes of a level: all of them at level 1, else those within the parent class. */
export function industriesWithin(level: number, parentCode?: string) {
  const table = storedTable<IndustryTables>('bsSic')?.[`hyfl${level}`]
  return codeItems(`hyfl${level}`, level === 1 ? table : table?.[parentCode!])
}

/** The label of a code, from the tables that came with the sign-in. */
export function valueCode(codeType: CodeType, code?: string | number | null): string {
  const codes = codesOf(codeType)
  const label = Array.isArray(codes) ? codes.find(item => is(item.code, code ?? ''))?.value : codes?.[String(code)]
  return label ?? ''
}

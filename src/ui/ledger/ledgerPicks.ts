import type { Code } from '../../records/codes'
import type { Edition } from '../../records/editions'
import type { LedgerEntry } from '../../records/ledger'
import type { LedgerPick, Manifest } from '../../records/manifest'
import { firstFailure } from '../../records/checks'
import { is } from '../../records/codes'
import { add, isQuantity } from '../../records/quantities'
import { AppType } from '../../shell/settings'

/** An entry that a manifest can take. `outNum` is the quantity, by default all that is left. */
export interface AvailableEntry extends LedgerEntry {
  outNum: number
}

interface Viewer {
  role: string | null
  edition: Edition
  userId: string
}

/** The path that lists the ledger entries for a manifest's waste, and its parameters besides the waste. */
export function ledgerRequestOf({ dataSource, paperno }: Manifest, { role, edition, userId }: Viewer): { path: string, extraParams?: object } {
  const isFromWarehouse = is(dataSource, 8)
  if (isFromWarehouse && edition === AppType.BELMAR)
    return { path: '/accountInbound/getCollectAccountList', extraParams: { paperno, manageWarehouseId: userId } }
  if (isFromWarehouse || (is(dataSource, 7) && edition === AppType.R37))
    return { path: '/accountInbound/getCollectAccountList', extraParams: { paperno } }
  if (is(dataSource, 2))
    return { path: '/accountInbound/getBatteryAccountList' }
  return { path: role === 'jyqy' ? '/accountInbound/getCollectAccountList' : '/accountInbound/getAccountList' }
}

export function availableEntryOf(entry: LedgerEntry, reservedPicks: LedgerPick[]): AvailableEntry {
  const stock = stockFor(entry.xtbh, entry.surplus, reservedPicks)
  return { ...entry, surplus: stock, outNum: stock }
}

/** What a manifest can take of an entry: what is left, and what the manifest had already reserved. */
export function stockFor(entryId: string | undefined, surplus: Code, reservedPicks: LedgerPick[]) {
  return add(surplus, ...reservedPicks.filter(({ accountId }) => is(accountId, entryId ?? '')).map(({ outNumber }) => outNumber))
}

export const totalOf = (entries: { outNum: Code }[]) => add(...entries.map(({ outNum }) => outNum))

/** Why entries can't be taken. `emptyText` is the screen's message for an entry without a quantity. */
export function problemOf(entries: AvailableEntry[], emptyText: string) {
  return firstFailure([
    [entries.some(({ outNum }) => !outNum), emptyText],
    [!entries.every(({ outNum }) => isQuantity(outNum)), '请输入正确的出库量'],
  ])
}

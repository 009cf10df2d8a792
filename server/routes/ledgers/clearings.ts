import type { Database } from '../../db'
import type { StoredManifest } from '../manifests/manifests'
import type { StoredClearing } from './clearingSeed'
import type { Stock, Withdrawal } from './stock'
import { selfClearings, storedClearings } from './clearingSeed'
import { withdrawals, withStock } from './stock'

export interface Clearing extends StoredClearing, Stock {
  /** "1" disposed of by its producer, "2" handed over with a manifest. */
  directory: string
  directoryId?: string
  tranManifestId?: string
  paperno?: string
  createDate: string
}

/** What became of a record: "1" still there, "3" handed over, "4" received, "6" disposed of by its producer. */
function exitOf(db: Database, withdrawal?: Withdrawal) {
  if (!withdrawal)
    return { status: '1', directory: '' }
  const { manifest, entryId } = withdrawal
  return manifest
    ? { status: ['5', '6'].includes(manifest.status) ? '4' : '3', directory: '2', tranManifestId: manifest.id, paperno: manifest.paperno }
    : { status: '6', directory: '1', directoryId: selfClearings(db).find(({ produceIds }) => produceIds.includes(entryId))!.id }
}

/** The ledger of waste that is cleared as it arises, with what is left of each record and what became of it. */
export function clearings(db: Database, excluded?: StoredManifest): Clearing[] {
  const withdrawn = withdrawals(db, excluded)
  return withStock(db, storedClearings(db), excluded)
    .map(record => ({ ...record, createDate: record.intime, ...exitOf(db, withdrawn.find(({ entryId }) => entryId === record.id)) }))
}

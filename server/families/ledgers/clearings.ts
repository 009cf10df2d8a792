import type { World } from '../../world'
import type { KeptManifest } from '../manifests/manifests'
import type { KeptClearing } from './clearingSeed'
import type { Stock, Withdrawal } from './stock'
import { keptClearings, selfClearings } from './clearingSeed'
import { withdrawals, withStock } from './stock'

export interface Clearing extends KeptClearing, Stock {
  /** "1" disposed of by its producer, "2" handed over with a manifest. */
  directory: string
  directoryId?: string
  tranManifestId?: string
  paperno?: string
  createDate: string
}

/** What became of a record: "1" still there, "3" handed over, "4" received, "6" disposed of by its producer. */
function exitOf(world: World, taken?: Withdrawal) {
  if (!taken)
    return { status: '1', directory: '' }
  const { manifest, entryId } = taken
  return manifest
    ? { status: ['5', '6'].includes(manifest.status) ? '4' : '3', directory: '2', tranManifestId: manifest.id, paperno: manifest.paperno }
    : { status: '6', directory: '1', directoryId: selfClearings(world).find(({ produceIds }) => produceIds.includes(entryId))!.id }
}

/** The ledger of waste that is cleared as it arises, with what is left of each record and what became of it. */
export function clearings(world: World, without?: KeptManifest): Clearing[] {
  const out = withdrawals(world, without)
  return withStock(world, keptClearings(world), without)
    .map(record => ({ ...record, createDate: record.intime, ...exitOf(world, out.find(({ entryId }) => entryId === record.id)) }))
}

import type { LedgerPick } from '../../../src/records/manifest'
import type { Database } from '../../db'
import type { StoredLine, StoredManifest } from '../manifests/manifests'
import { add, isQuantity, isWhole, subtract } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { barrels } from '../../rows'
import { acceptedWastes, isMedical, manifests } from '../manifests/manifests'
import { selfClearings, storedClearings } from './clearingSeed'
import { outbounds } from './ledgerSeed'

/** A quantity of waste that came into one of the ledgers. What is left of it isn't stored but calculated from the withdrawals. */
export interface Inbound {
  id: string
  batchnumber: string
  inboundnum: string
  /** "2" barrels, else tonnes. */
  unit?: string
}

export interface Stock {
  surplus: string
  /** "1" nothing out yet, "2" partly, "3" all out. */
  status: string
}

export interface Withdrawal {
  entryId: string
  quantity: string | number
  /** Without a manifest, its enterprise disposed of the waste itself. */
  manifest?: StoredManifest
}

/** Medical waste leaves its ledger when the manifest is filed, other waste at the hand-over. What a driver or an operator refuses returns to its ledger. */
function holdsStock(manifest: StoredManifest) {
  return manifest.status !== '7' && (isMedical(manifest) || Number(manifest.status) >= 2)
}

/** Everything that has left the ledgers, except with the manifest `excluded`. */
export function withdrawals(db: Database, excluded?: StoredManifest): Withdrawal[] {
  const disposed = outbounds(db).flatMap(({ wasteResult }) => wasteResult.map(({ id, outNum }) => ({ entryId: id, quantity: outNum })))
  const transferred = manifests(db)
    .filter(manifest => manifest !== excluded && holdsStock(manifest))
    .flatMap(manifest => acceptedWastes(manifest.wasteList)
      .flatMap(({ wasteChildren }) => wasteChildren)
      .map(({ accountId, outNumber }) => ({ entryId: accountId, quantity: outNumber, manifest })))
  const cleared = storedClearings(db)
    .filter(({ id }) => selfClearings(db).some(({ produceIds }) => produceIds.includes(id)))
    .map(({ id, inboundnum }) => ({ entryId: id, quantity: inboundnum }))
  return [...disposed, ...cleared, ...transferred]
}

/** Entries of a ledger with what is left of each. What the manifest `excluded` has taken counts as still there. */
export function withStock<T extends Inbound>(db: Database, entries: T[], excluded?: StoredManifest): (T & Stock)[] {
  const withdrawn = withdrawals(db, excluded)
  return entries.map((entry) => {
    const quantities = withdrawn.filter(({ entryId }) => entryId === entry.id).map(({ quantity }) => quantity)
    const surplus = subtract(entry.inboundnum, ...quantities)
    return { ...entry, surplus: String(surplus), status: surplus === 0 ? '3' : quantities.length ? '2' : '1' }
  })
}

/** Refuses the request unless these entries have enough stock for all picks together. */
export function requireStock(entries: (Inbound & Stock)[], picks: LedgerPick[]) {
  for (const entryId of new Set(picks.map(({ accountId }) => accountId))) {
    const { unit, batchnumber, surplus } = entries.find(({ id }) => id === entryId) ?? refuse('所选台账不是本单位的台账')
    const quantities = picks.filter(({ accountId }) => accountId === entryId).map(({ outNumber }) => outNumber)
    quantities.forEach(quantity => checkQuantity(quantity, unit, '请输入正确的出库量'))
    if (add(...quantities) > Number(surplus))
      refuse(`出库量大于库存量：批次${batchnumber}的库存量为${surplus}`)
  }
}

/** Reduces a line to what the driver takes; the rest returns to the entries that were picked last. */
export function reducedLine({ wasteChildren }: StoredLine, outnum: string): Pick<StoredLine, 'outnum' | 'wasteChildren'> {
  let rest = Number(outnum)
  const picks = wasteChildren.map((pick) => {
    const outNumber = Math.min(Number(pick.outNumber), rest)
    rest = subtract(rest, outNumber)
    return { ...pick, outNumber }
  })
  return { outnum, wasteChildren: picks.filter(({ outNumber }) => outNumber > 0) }
}

/** A quantity must be above 0, in whole barrels or in tonnes with at most 6 decimals. */
export function checkQuantity(quantity: unknown, unit: unknown, problem: string) {
  if (!isQuantity(quantity) || Number(quantity) === 0)
    refuse(problem)
  if (String(unit) === barrels && !isWhole(quantity))
    refuse('单位为桶,请输入整数!')
}

import type { Database } from '../../db'
import type { LedgerRow } from './enterpriseLedgers'
import { barrels } from '../../rows'
import { selfClearings, storedClearings } from './clearingSeed'
import { disposals, handOvers } from './enterpriseLedgers'
import { ledger } from './ledger'
import { inbounds, treatments } from './received'

/** A quantity of hazardous waste at one stage. All yearly figures are sums of these. */
export interface Movement {
  /** `selfTreated` is by the producer itself, `processed` by the operator that received the waste. */
  kind: 'arisen' | 'selfTreated' | 'handedOver' | 'received' | 'processed'
  /** The enterprise that had the waste at this stage, and the one to which it was handed over. */
  enterid: string
  receiver?: string
  year: number
  wastetype: string
  wastecode: string
  inBarrels: boolean
  /** The treatment method, a code of `czlyfs`. */
  method?: string
  quantity: string
}

function movement(kind: Movement['kind'], row: LedgerRow, time: unknown, quantity: unknown, details: Partial<Movement> = {}): Movement {
  return {
    kind,
    enterid: row.enterid,
    year: Number(String(time).slice(0, 4)),
    wastetype: row.wastetype,
    wastecode: row.wastecode,
    inBarrels: String(row.unit) === barrels,
    quantity: String(quantity ?? ''),
    ...details,
  }
}

export function movements(db: Database): Movement[] {
  const entries: LedgerRow[] = [...ledger(db), ...storedClearings(db)].map(row => ({ ...row }))
  const handedOver = handOvers(db)
  const received = inbounds(db).filter(({ sysSource }) => sysSource !== '3')
  const ledgerIds = new Set(entries.map(({ id }) => id))
  const cleared = selfClearings(db).flatMap(({ produceIds, outEndTime, disposalNo }) => entries
    .filter(({ id }) => produceIds.includes(String(id)))
    .map(row => movement('selfTreated', row, outEndTime, row.inboundnum, { method: disposalNo })))
  return [
    ...entries.map(row => movement('arisen', row, row.intime, row.inboundnum)),
    // Waste that was handed over without an entry in these ledgers counts as arisen at the hand-over.
    ...handedOver.filter(({ entryIds }) => !(entryIds as string[]).some(id => ledgerIds.has(id))).map(row => movement('arisen', row, row.outtime, row.outboundnum)),
    ...cleared,
    ...disposals(db).map(row => movement('selfTreated', row, row.outtime, row.outboundnum, { method: String(row.storagelocation) })),
    ...handedOver.map(row => movement('handedOver', row, row.outtime, row.outboundnum, { receiver: String(row.receiver), method: String(row.disposal) })),
    ...received.map(row => movement('received', row, row.intime, row.receivednum, { method: String(row.disposal) })),
    ...treatments(db).map(({ receivedId, outtime, quantity }) => {
      const row = received.find(({ id }) => id === receivedId)!
      return movement('processed', row, outtime, quantity, { method: String(row.disposal) })
    }),
  ]
}

import type { Database } from '../../db'
import type { StoredManifest } from '../manifests/manifests'
import type { StoredOutletBatch } from './batteryRecords'
import dayjs from 'dayjs'
import { newId, table } from '../../db'
import { accounts, enterpriseOf } from '../../people'
import { tonnes } from '../../rows'
import { withStock } from '../ledgers/stock'
import { batchNumberOf } from './batteryRecords'
import { outletBatchSeed, shipmentSeed, transferBatchSeed } from './batterySeed'

const outletBatchTable = table(outletBatchSeed)
export const shipments = table(shipmentSeed)
export const transferBatchTable = table(transferBatchSeed)

export const newBatchNumber = (db: Database, enterprise: string) => batchNumberOf(enterpriseOf(db, enterprise)!.area, dayjs(), newId())

/** The enterprises to which outlets can send batteries: operators that are also transfer points. */
export const transferPoints = (db: Database) => unitsWith(db, 'jydw', 'sjzcd')

export const outlets = (db: Database) => unitsWith(db, 'sjwd')

function unitsWith(db: Database, ...roles: string[]) {
  return accounts(db)
    .filter(account => roles.every(role => account.roles.includes(role)))
    .map(({ enterprise }) => enterpriseOf(db, enterprise)!)
}

export const shipmentOf = (db: Database, pkId: string) => shipments(db).find(({ batchIds }) => batchIds.includes(pkId))

export function outletBatches(db: Database) {
  return outletBatchTable(db).map(batch => ({ ...batch, status: shipmentOf(db, batch.pkId) ? '3' : '1' }))
}

export function saveOutletBatch(db: Database, batch: StoredOutletBatch) {
  deleteOutletBatch(db, batch.pkId)
  outletBatchTable(db).unshift(batch)
}

export function deleteOutletBatch(db: Database, pkId: string) {
  const rows = outletBatchTable(db)
  const index = rows.findIndex(row => row.pkId === pkId)
  if (index >= 0)
    rows.splice(index, 1)
}

/** The ledger of transfer points, with what is left of each batch. A batch that isn't accepted yet has status "0". */
export function transferBatches(db: Database, excluded?: StoredManifest) {
  const batches = transferBatchTable(db).map(batch => ({
    ...batch,
    id: batch.pkId,
    xtbh: batch.pkId,
    enterid: batch.enterId,
    batchnumber: batch.batchNumber,
    intime: batch.accepted ?? batch.intime,
    inboundnum: String(batch.inboundNum),
    unit: tonnes,
    packagenum: String(batch.batteriesNumber),
    ewmwb: '',
    batteriesWeight: batch.inboundNum,
  }))
  return withStock(db, batches, excluded).map(batch => batch.accepted ? batch : { ...batch, status: '0', surplus: '' })
}

/** The batches that a manifest can draw on. */
export const batteryStock = (db: Database, excluded?: StoredManifest) => transferBatches(db, excluded).filter(({ accepted }) => accepted)

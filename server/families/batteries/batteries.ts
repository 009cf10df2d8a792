import type { World } from '../../world'
import type { KeptManifest } from '../manifests/manifests'
import type { KeptOutletBatch } from './batteryRecords'
import dayjs from 'dayjs'
import { accounts, enterpriseOf } from '../../people'
import { tonnes } from '../../rows'
import { newId, table } from '../../world'
import { withStock } from '../ledgers/stock'
import { batchNumberOf } from './batteryRecords'
import { outletBatchSeed, sendSeed, transferBatchSeed } from './batterySeed'

const outletBatchTable = table(outletBatchSeed)
export const sends = table(sendSeed)
export const transferBatchTable = table(transferBatchSeed)

export const newBatchNumber = (world: World, enterprise: string) => batchNumberOf(enterpriseOf(world, enterprise)!.area, dayjs(), newId())

/** The enterprises to which outlets can send batteries: operators that are also transfer points. */
export const transferPoints = (world: World) => unitsWith(world, 'jydw', 'sjzcd')

export const outlets = (world: World) => unitsWith(world, 'sjwd')

function unitsWith(world: World, ...roles: string[]) {
  return accounts(world)
    .filter(account => roles.every(role => account.roles.includes(role)))
    .map(({ enterprise }) => enterpriseOf(world, enterprise)!)
}

export const sendOf = (world: World, pkId: string) => sends(world).find(({ batchIds }) => batchIds.includes(pkId))

export function outletBatches(world: World) {
  return outletBatchTable(world).map(batch => ({ ...batch, status: sendOf(world, batch.pkId) ? '3' : '1' }))
}

export function keepOutletBatch(world: World, batch: KeptOutletBatch) {
  dropOutletBatch(world, batch.pkId)
  outletBatchTable(world).unshift(batch)
}

export function dropOutletBatch(world: World, pkId: string) {
  const rows = outletBatchTable(world)
  const index = rows.findIndex(row => row.pkId === pkId)
  if (index >= 0)
    rows.splice(index, 1)
}

/** The ledger of transfer points, with what is left of each batch. A batch that isn't accepted yet has status "0". */
export function transferBatches(world: World, without?: KeptManifest) {
  const batches = transferBatchTable(world).map(batch => ({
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
  return withStock(world, batches, without).map(batch => batch.accepted ? batch : { ...batch, status: '0', surplus: '' })
}

/** The batches that a manifest can draw on. */
export const batteryStock = (world: World, without?: KeptManifest) => transferBatches(world, without).filter(({ accepted }) => accepted)

import type { Dayjs } from 'dayjs'
import type { BatteryLine, OutletBatch, TransferBatch } from '../../../src/records/battery'
import type { Database } from '../../db'
import { batteryWaste, sumOf } from '../../../src/records/battery'
import { enterpriseOf } from '../../people'

/** A batch as its outlet recorded it. Whether it is still in stock follows from the shipments. */
export interface StoredOutletBatch extends Omit<OutletBatch, 'status'> {
  enterId: string
  /** The name of the outlet. */
  creator: string
  dangerouschar: string
  detailData: BatteryLine[]
}

/** Batches that went to a transfer point together. */
export interface Shipment {
  pkId: string
  batchNumber: string
  enterId: string
  transferId: string
  batchIds: string[]
  outTime: string
  /** Why the transfer point returned them. */
  afuseRemark?: string
}

/** A batch that a transfer point received. Its remaining stock follows from the manifests. */
export interface StoredTransferBatch extends Omit<TransferBatch, 'surplus' | 'status'> {
  enterId: string
  wastecode: string
  wastename: string
  sendId?: string
  /** When it was accepted. */
  accepted?: string
  detailData: BatteryLine[]
}

/** A number of 30 characters: area, time and id. */
export const batchNumberOf = (area: string, time: Dayjs, pkId: string) => `${area}${time.format('YYYYMMDDHHmmss')}${pkId.padStart(10, '0')}`

/** The batch that a transfer point receives when an outlet sends its batches. */
export function transferBatchOf(db: Database, { pkId, batchNumber, enterId, transferId, outTime }: Shipment, batches: StoredOutletBatch[]): StoredTransferBatch {
  const detailData = batches.flatMap(({ detailData }) => detailData)
  return {
    ...batteryWaste,
    ...sumOf(detailData),
    pkId: `8${pkId}`,
    batchNumber: `${batchNumber.slice(0, 20)}8${batchNumber.slice(21)}`,
    inboundType: '1',
    enterId: transferId,
    sendId: pkId,
    pointName: enterpriseOf(db, enterId)!.name,
    pointBatchNumber: batchNumber,
    intime: outTime,
    userName: '',
    remark: '',
    detailData,
  }
}

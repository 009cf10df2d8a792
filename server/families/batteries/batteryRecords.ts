import type { Dayjs } from 'dayjs'
import type { BatteryLine, OutletBatch, TransferBatch } from '../../../src/records/battery'
import type { World } from '../../world'
import { batteryWaste, sumOf } from '../../../src/records/battery'
import { enterpriseOf } from '../../people'

/** A batch as its outlet recorded it. Whether it is still there follows from what was sent. */
export interface KeptOutletBatch extends Omit<OutletBatch, 'status'> {
  enterId: string
  /** The outlet under whose name it stands. */
  creator: string
  dangerouschar: string
  detailData: BatteryLine[]
}

/** Batches that went to a transfer point together. */
export interface Send {
  pkId: string
  batchNumber: string
  enterId: string
  transferId: string
  batchIds: string[]
  outTime: string
  /** Why the transfer point gave them back. */
  afuseRemark?: string
}

/** What a transfer point got. What is left of it follows from its manifests. */
export interface KeptTransferBatch extends Omit<TransferBatch, 'surplus' | 'status'> {
  enterId: string
  wastecode: string
  wastename: string
  sendId?: string
  /** When it was accepted. */
  accepted?: string
  detailData: BatteryLine[]
}

/** A number has 30 characters, as the batch's own code holds it. */
export const batchNumberOf = (area: string, time: Dayjs, pkId: string) => `${area}${time.format('YYYYMMDDHHmmss')}${pkId.padStart(10, '0')}`

/** What arrives at a transfer point when an outlet sends its batches. */
export function transferBatchOf(world: World, { pkId, batchNumber, enterId, transferId, outTime }: Send, batches: KeptOutletBatch[]): KeptTransferBatch {
  const detailData = batches.flatMap(({ detailData }) => detailData)
  return {
    ...batteryWaste,
    ...sumOf(detailData),
    pkId: `8${pkId}`,
    batchNumber: `${batchNumber.slice(0, 20)}8${batchNumber.slice(21)}`,
    inboundType: '1',
    enterId: transferId,
    sendId: pkId,
    pointName: enterpriseOf(world, enterId)!.name,
    pointBatchNumber: batchNumber,
    intime: outTime,
    remark: '',
    detailData,
  }
}

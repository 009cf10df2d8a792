import type { Labelled } from './labels'

/** One quantity of waste that is cleared as it arises, without a stay in storage: the servers' `basProduceInbound`. */
export interface Clearing extends Labelled {
  wastetype?: string
  physical?: string
  dangerouschar?: string
  waste?: string
  /** The waste of the enterprise's list that it was recorded for. */
  wasteId: string
  hazardousName?: string
  intime: string
  inboundnum: string
  /** The production facility. */
  facilityName: string
  facilityNo: string
  producePerson: string
  packaging: string
  packagenum: string
}

/** A record in the ledger, with how it was cleared: the servers' `basProduceDirectory`. */
export interface ClearingRow extends Clearing {
  id: string
  batchnumber: string
  createDate: string
  status: string
  /** "1" by the enterprise itself, "2" with a manifest. */
  directory?: string
  /** The self-disposal behind it. */
  directoryId?: string
  /** The manifest behind it. */
  tranManifestId?: string
  paperno?: string
}

export const clearingStatuses: Record<string, string> = { 1: '未出库', 3: '待转移', 4: '已转移' }

/** The packages of these records are named otherwise than those of the storage ledger. */
export const packageNames: Record<string, string> = { 1: '桶', 2: '罐', 3: '袋' }

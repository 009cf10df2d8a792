import type { Labelled } from './labels'

/** One quantity of waste that is cleared as it is produced, without being stored: the servers' `basProduceInbound`. */
export interface Clearing extends Labelled {
  wastetype?: string
  physical?: string
  dangerouschar?: string
  waste?: string
  /** Id of the waste in the enterprise's list. */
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
  /** The self-disposal that cleared it. */
  directoryId?: string
  /** The manifest that cleared it. */
  tranManifestId?: string
  paperno?: string
}

export const clearingStatuses: Record<string, string> = { 1: '未出库', 3: '待转移', 4: '已转移' }

/** These records use other package names than the storage ledger. */
export const packageNames: Record<string, string> = { 1: '桶', 2: '罐', 3: '袋' }

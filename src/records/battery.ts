import { add, multiply, round } from './quantities'

/** The only waste that outlets and transfer points collect. */
export const batteryWaste = { wastecode: '900-052-31', wastename: '废铅蓄电池' }

/** Old batteries of one brand and model, in a batch. */
export interface BatteryLine {
  pkId?: string
  batteryBand: string
  /** The model. */
  batteryCode: string
  /** Kilograms of one battery. */
  batteryWeight: string | number
  batteryNumber: string | number
  /** Tonnes of all batteries of the line. */
  batteryInbound: string | number
  batteryType: string
  batteryCategory: string
  /** Where they were collected; the spelling is the servers'. */
  batterySuorce: string
}

/** The data behind a battery's label. */
export interface BatteryLabel extends Omit<BatteryLine, 'batteryCategory' | 'batterySuorce' | 'batteryInbound'> {
  cellType: string
}

/** One batch that an outlet took in: the servers' `tBasBatteryPointInbound`. */
export interface OutletBatch {
  pkId: string
  batchNumber: string
  wasteCode: string
  wasteName: string
  inboundNum: string | number
  batteriesNumber: string | number
  intime: string
  /** "1" still there, "3" sent to a transfer point. */
  status: string
  remark?: string | null
  sysSource?: string
}

/** One batch that a transfer point received from an outlet ("1") or directly from customers ("2"): the servers' `tBasBatteryTransferInbound`. */
export interface TransferBatch {
  pkId: string
  batchNumber: string
  inboundType: '1' | '2'
  /** The outlet, and its own number for the batch. */
  pointName?: string
  pointBatchNumber?: string
  /** The customer, if no outlet sent the batch. */
  source?: string
  intime: string
  inboundNum: string | number
  batteriesNumber: string | number
  /** What has not left with a manifest. */
  surplus: string | number
  /** "0" not accepted yet, "1" nothing has left, "2" a part, "3" all. */
  status: string
  licenseNo?: string
  /** Used for batches directly from customers; the same as `inboundNum`. */
  batteriesWeight?: string | number
  /** Who accepted it. */
  userName?: string | null
  remark?: string
}

/** Tonnes of all batteries of a line, from the kilograms of one; at most 6 decimals. */
export const tonnesOf = ({ batteryWeight, batteryNumber }: Pick<BatteryLine, 'batteryWeight' | 'batteryNumber'>) => round(multiply(batteryWeight, batteryNumber, 0.001), 6)

/** Kilograms of one battery, where all were weighed together. */
export const kilogramsOf = ({ batteryInbound, batteryNumber }: Pick<BatteryLine, 'batteryInbound' | 'batteryNumber'>) => Number(batteryNumber) > 0 ? round(Number(multiply(batteryInbound, 1000)) / Number(batteryNumber), 6) : ''

/** The totals of a batch's lines. Older lines may lack their tonnes. */
export function sumOf(lines: Pick<BatteryLine, 'batteryInbound' | 'batteryNumber' | 'batteryWeight'>[]) {
  return {
    inboundNum: add(...lines.map(line => line.batteryInbound ?? tonnesOf(line))),
    batteriesNumber: add(...lines.map(({ batteryNumber }) => batteryNumber)),
  }
}

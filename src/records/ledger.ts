import { now } from './dates'

/** One quantity of waste that went into storage: the servers' `accountInbound`. */
export interface LedgerEntry {
  id: string
  /** The same id, as pick lists name it. */
  xtbh?: string
  /** The enterprise that keeps it. */
  enterid?: string
  wastename: string
  wastecode: string
  wastetype: string
  waste?: string
  physical?: string
  dangerouschar?: string
  hazardousName?: string
  /** "2" barrels, else tonnes. */
  unit?: string
  dw?: string
  years?: string
  intime: string
  createtime: string
  inboundnum: string
  /** What is still in storage. */
  surplus: string | number
  /** What became of it; each ledger has its own codes. */
  status?: string
  batchnumber: string
  /** Digital identification code; older entries have none. */
  szsbm?: string
  /** Code of its waste label. */
  ewmwb: string
  storage: string
  storageType: string
  storagelocation?: string
  /** Who handled it in the storage, the producing and the conveying department. */
  sendee: string
  leader: string
  transportPerson: string
  packageType: string
  packagenum: string
  packageCode?: string
}

/** When the waste came into storage: when the form was opened, or when the waste was produced if that was later and isn't in the future. */
export const storageTime = ({ intime, createtime }: Pick<LedgerEntry, 'intime' | 'createtime'>) => createtime > intime && createtime <= now() ? createtime : intime

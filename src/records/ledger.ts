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
  /** What became of it: each ledger has codes of its own. */
  status?: string
  batchnumber: string
  /** Digital identification code; older entries have none. */
  szsbm?: string
  /** Code of its waste label. */
  ewmwb: string
  storage: string
  storageType: string
  storagelocation?: string
  /** Who handled it: storage, producing and conveying department. */
  sendee: string
  leader: string
  transportPerson: string
  packageType: string
  packagenum: string
  packageCode?: string
}

/** What arose after its form was opened came in when it arose, unless that is still to come. */
export const cameIn = ({ intime, createtime }: Pick<LedgerEntry, 'intime' | 'createtime'>) => createtime > intime && createtime <= now() ? createtime : intime

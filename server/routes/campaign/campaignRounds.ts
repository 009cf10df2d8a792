import type { InvestigationRound } from '../../../src/records/campaign/rounds'
import { table } from '../../db'

/** A recheck of an enterprise. Its facilities are derived from the investigations that belong to it. */
export interface StoredRound extends Omit<InvestigationRound, 'czsz' | 'lysz' | 'xtsz'> {
  pkId: string
  fhId: string
  /** The record of the enterprise. */
  baseinfoId: string
}

export const rounds = table((): StoredRound[] => [])

import { add } from '../../../records/quantities'

/** How much leaves one ledger entry. */
export interface Pick {
  id: string
  num: string
}

/** Picks travel as text between the form and the ledger. */
export const picksIn = (out: string): Pick[] => JSON.parse(out || '[]')

export const quantityOf = (picks: Pick[]) => add(...picks.map(({ num }) => num))

/** How many decimals it may have, the form tells. */
export const isWrong = (outnum: string, surplus: string | number) => !/^\d+(?:\.\d+)?$/.test(outnum) || Number(outnum) === 0 || Number(outnum) > Number(surplus)

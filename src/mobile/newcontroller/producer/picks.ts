import { add } from '../../../records/quantities'

/** The quantity to take from one ledger entry. */
export interface Pick {
  id: string
  num: string
}

/** Picks are passed as JSON between the form and the ledger screen. */
export const picksIn = (out: string): Pick[] => JSON.parse(out || '[]')

export const quantityOf = (picks: Pick[]) => add(...picks.map(({ num }) => num))

/** The number of decimals is checked in the form. */
export const isWrong = (outnum: string, surplus: string | number) => !/^\d+(?:\.\d+)?$/.test(outnum) || Number(outnum) === 0 || Number(outnum) > Number(surplus)

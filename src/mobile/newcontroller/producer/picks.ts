import { add } from '../../../records/quantities'

/** The quantity to take from one ledger entry. */
export interface EntryPick {
  id: string
  num: string
}

/** Picks are passed as JSON between the form and the ledger screen. */
export const parsePicks = (out: string): EntryPick[] => JSON.parse(out || '[]')

export const quantityOf = (picks: EntryPick[]) => add(...picks.map(({ num }) => num))

/** The number of decimals is checked in the form. */
export const isInvalidQuantity = (outnum: string, surplus: string | number) => !/^\d+(?:\.\d+)?$/.test(outnum) || Number(outnum) === 0 || Number(outnum) > Number(surplus)

import type { ChecklistItem } from './checklist'
import type { FacilityType } from './record'
import { levelOf } from '../areas'
import { is } from '../codes'

/** A facility as it stands in one check of its enterprise. */
export interface RoundFacility {
  /** The investigation behind it. */
  pkId: string
  facilityName: string
  facilityType: FacilityType
  /** Its method. */
  technologyMitype: string
  /** Its recheck: "0" saved for later, "1" submitted, empty if there is none. */
  checkStatus?: string
  /** The user who made the investigation. */
  createId: string
  enterId: string
  years: number
  /** The facility itself. */
  measureId: string
  /** The enterprise's record. */
  baseinfoId: string
}

/** One check of an enterprise: its screening, or a recheck after it. */
export interface InvestigationRound {
  /** The screening itself has none. */
  pkId?: string
  pcsj: string
  /** The user who rechecks. */
  fhId?: string
  /** "0" under way, "1" submitted; the screening has none. */
  fhStatus?: string
  /** Area code of the authority that checked. */
  checkLevel?: string
  checkerUnit: string
  checkerName: string
  czsz: RoundFacility[]
  lysz: RoundFacility[]
  xtsz: RoundFacility[]
}

/** Whether an authority may recheck the work of another: only of a lower one, unless it is national itself. */
export function canRecheck(ownArea: string, checkLevel?: string) {
  return levelOf(ownArea) === 0 || levelOf(checkLevel ?? '') > levelOf(ownArea)
}

/**
 * The rounds from which a user can continue their own recheck or start a new one.
 * While a recheck is under way, no other can be started from the screening.
 */
export function roundsToRecheck(rounds: InvestigationRound[], { id, homeAddress }: { id: string, homeAddress: string }) {
  const isOpen = rounds.some(({ fhStatus }) => is(fhStatus, 0))
  const locked = isOpen && (rounds.filter(({ fhStatus }) => is(fhStatus, '')).at(-1) ?? rounds[0])
  return rounds.filter((round) => {
    const isFinal = round.checkLevel === '000000' && is(round.fhStatus, 1)
    const isOwn = is(round.fhId, id) && !is(round.fhStatus, 1)
    return isOwn || (round !== locked && !isFinal && canRecheck(homeAddress, round.checkLevel))
  })
}

/** Whether another user's recheck must be submitted first. */
export function isBlocked(rounds: InvestigationRound[], { fhId }: InvestigationRound, id: string) {
  return rounds.some(({ fhStatus }) => is(fhStatus, 0)) && !is(fhId, id)
}

/** The user's own progress with a facility: "0" saved, "1" submitted, empty if the investigation is another user's. */
export const progressOf = ({ checkStatus, createId }: RoundFacility, id: string) => is(createId, id) ? String(checkStatus ?? '') : ''

const listNames = { 1: 'lysz', 2: 'czsz', 3: 'xtsz' } as const

/** Finds a facility in its round, which may have been reloaded since. */
export function facilityIn(round: InvestigationRound, { facilityType, measureId }: RoundFacility) {
  return round[listNames[facilityType]]?.find(one => one.measureId === measureId)
}

/** The facilities of a round by their types, as they are shown. */
export function facilitiesByType({ czsz, lysz, xtsz }: InvestigationRound) {
  return [
    { title: '处置', facilities: czsz },
    { title: '利用', facilities: lysz },
    { title: '协同处理', facilities: xtsz },
  ].filter(({ facilities }) => facilities?.length)
}

export interface SavedRecheck {
  pkId: string
  detailList: ChecklistItem[]
  /** The round to which it belongs. */
  checkId?: string
  recordId?: string
  checkStatus: string
  createId: string
}

/** Puts a saved recheck into the round from which it was started; the round then belongs to the user who rechecked. */
export function applyRecheck(round: InvestigationRound, facility: RoundFacility, { pkId, checkStatus, createId, checkId, recordId }: SavedRecheck) {
  Object.assign(facilityIn(round, facility) ?? {}, { pkId, checkStatus, createId })
  Object.assign(round, { pkId: checkId ?? recordId, fhId: createId })
}

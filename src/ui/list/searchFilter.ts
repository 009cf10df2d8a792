import type { Area } from '../field/area'
import { is } from '../../records/codes'
import { currentUser } from '../../shell/session'
import { homeLevel, initAreaSelectist, narrowestArea } from '../field/area'

/** The fields that all filter screens have. */
export interface SearchFilter extends Area {
  /** The enterprise's name. */
  dwmc: string
  /** What the list was narrowed to at its last search, in words. */
  conditions?: string
  /** The conditions differ from the initial ones. */
  isChanged?: boolean
}

/** The initial filter: the own area for an authority, the own name for an enterprise. */
export function initParams(): SearchFilter {
  const { type, enterName } = currentUser()
  return is(type, 1)
    ? { dwmc: '', ...initAreaSelectist({ level: homeLevel() }) }
    : { dwmc: enterName, ...initAreaSelectist({ level: 0 }) }
}

/** The area code for a request. Without a choice it is an authority's own area, and empty for an enterprise, which is found by its name. */
export const requestedAreaCode = (filter: Area) => narrowestArea(filter) || (is(currentUser().type, 1) ? currentUser().homeAddress : '')

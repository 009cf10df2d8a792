import type { Area } from '../field/area'
import { is } from '../../records/codes'
import { currentUser } from '../../shell/session'
import { homeLevel, initAreaSelectist, narrowestArea } from '../field/area'

/** What a filter screen narrows every list to. */
export interface SearchFilter extends Area {
  dwmc: string
  /** What the list was narrowed to at its last search, in words. */
  conditions?: string
  /** That isn't what it begins with. */
  isChanged?: boolean
}

/** An authority begins with its own area, an enterprise with itself. */
export function initParams(): SearchFilter {
  const { type, enterName } = currentUser()
  return is(type, 1)
    ? { dwmc: '', ...initAreaSelectist({ level: homeLevel() }) }
    : { dwmc: enterName, ...initAreaSelectist({ level: 0 }) }
}

/** The area that a list asks for: an authority's own where none was chosen; an enterprise is known by its name. */
export const areaAsked = (filter: Area) => narrowestArea(filter) || (is(currentUser().type, 1) ? currentUser().homeAddress : '')

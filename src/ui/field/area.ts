import type { AreaNode } from '../../records/areas'
import { levelOf, levelsOf } from '../../records/areas'
import { currentUser } from '../../shell/session'

/** The value of an `AreaField`. A level that isn't chosen is empty. */
export interface Area {
  provinceCode: string
  cityCode: string
  countyCode: string
  /** How many levels the user can't change, from the province down. */
  fixed: number
}

/** The option for the whole country, beside the provinces. */
export const country: AreaNode = { value: '000000', label: '国家级' }

/** How far the user's own area reaches: 1 a province, 2 a city, 3 a county, 0 the whole country. */
const ownLevel = () => ['1', '2', '3'].indexOf(currentUser().userLevel) + 1

/** The same, derived from the area code. */
export const homeLevel = () => levelOf(currentUser().homeAddress ?? '')

/** The user's own area; they can narrow it but not leave it. With `canChangeCounty`, users of a county can also choose the other counties of their city. */
export function initAreaSelectist({ level = ownLevel(), canChangeCounty = false } = {}): Area {
  const [provinceCode, cityCode, countyCode] = levelsOf(currentUser().homeAddress ?? '').map((code, index) => index < level ? code : '')
  return { provinceCode, cityCode, countyCode, fixed: canChangeCounty ? Math.min(level, 2) : level }
}

/** The codes of its levels, from the province down. */
export const codesOf = ({ provinceCode, cityCode, countyCode }: Area) => [provinceCode, cityCode, countyCode]

/** An area with new choices below the levels that the user can't change, from the largest down. Without `areas`, the choice is cleared. */
export function withSelection(area: Area, areas: string[] = []): Area {
  // Users of a county who can choose the other counties of their city return to their own.
  const ownCounty = area.fixed === 2 && ownLevel() === 3 ? [currentUser().homeAddress] : []
  const [provinceCode = '', cityCode = '', countyCode = ''] = [...codesOf(area).slice(0, area.fixed), ...areas.length ? areas : ownCounty]
  return { ...area, provinceCode, cityCode, countyCode }
}

/** The smallest area that was chosen; empty if there is none, which means all areas. */
export const narrowestArea = ({ provinceCode, cityCode, countyCode }: Area) => countyCode || cityCode || provinceCode

/** The area that a request asks for: the smallest one chosen, else the user's own. */
export const areaCodeOf = (area: Area) => narrowestArea(area) || currentUser().homeAddress

import type { AreaNode } from '../../records/areas'
import { levelOf, levelsOf } from '../../records/areas'
import { currentUser } from '../../shell/session'

/** What an `AreaField` keeps. A level that isn't chosen is empty. */
export interface Area {
  provinceCode: string
  cityCode: string
  countyCode: string
  /** How many levels the user can't leave, from the province down. */
  fixed: number
}

/** Where the whole country can be chosen like a province. */
export const country: AreaNode = { value: '000000', label: '国家级' }

/** How far the user's own area reaches: 1 a province, 2 a city, 3 a county, 0 the whole country. */
const ownLevel = () => ['1', '2', '3'].indexOf(currentUser().userLevel) + 1

/** The same, from the form of the area's code. */
export const homeLevel = () => levelOf(currentUser().homeAddress ?? '')

/** The user's own area, which he can narrow but not leave. With `everyCounty`, a county's user may look at the others of his city. */
export function initAreaSelectist({ level = ownLevel(), everyCounty = false } = {}): Area {
  const [provinceCode, cityCode, countyCode] = levelsOf(currentUser().homeAddress ?? '').map((code, index) => index < level ? code : '')
  return { provinceCode, cityCode, countyCode, fixed: everyCounty ? Math.min(level, 2) : level }
}

/** The codes of its levels, from the province down. */
export const codesOf = ({ provinceCode, cityCode, countyCode }: Area) => [provinceCode, cityCode, countyCode]

/** These areas, from the largest down, within the part that the user can't leave; without any, that part. */
export function chosenWithin(area: Area, areas: string[] = []): Area {
  // Who may look at the other counties of his city goes back to his own.
  const ownCounty = area.fixed === 2 && ownLevel() === 3 ? [currentUser().homeAddress] : []
  const [provinceCode = '', cityCode = '', countyCode = ''] = [...codesOf(area).slice(0, area.fixed), ...areas.length ? areas : ownCounty]
  return { ...area, provinceCode, cityCode, countyCode }
}

/** The smallest area that was chosen; none stands for all. */
export const narrowestArea = ({ provinceCode, cityCode, countyCode }: Area) => countyCode || cityCode || provinceCode

/** The area that a request asks for: the smallest one chosen, else the user's own. */
export const areaCodeOf = (area: Area) => narrowestArea(area) || currentUser().homeAddress

import type { Code } from '../../records/codes'
import type { Area } from '../../ui/field/area'
import type { SearchFilter } from '../../ui/list/searchFilter'
import { levelsOf } from '../../records/areas'
import { is } from '../../records/codes'
import { sessionValue } from '../../shell/session'
import { narrowestArea } from '../../ui/field/area'
import { initParams, requestedAreaCode } from '../../ui/list/searchFilter'

/** Which enterprises the assessment list shows. Fields whose names end in "2" are the level of the assessing authority. */
export interface ListFilter extends SearchFilter {
  /** 1: only key enterprises. */
  sfzd: 0 | 1
  provinceCode2: string
  cityCode2: string
  countyCode2: string
  /** 1 not assessed yet, 2 under way, 3 assessed. */
  standStatus: '' | 1 | 2 | 3
  /** 1 assessed by itself, 2 by an authority. */
  pgzt: '' | 1 | 2
  checkerName: string
  queryFlag: '1'
  /** "1" where the list is opened from the statistics. */
  staFlag: '' | '1'
}

/** The filter that the home or the filter screen passes to the list. */
export const queryData = sessionValue<ListFilter>()

const noLevel = { provinceCode2: '', cityCode2: '', countyCode2: '' }

/** The initial values of all filters except name and area. */
export const initialFields: Omit<ListFilter, keyof SearchFilter> = { sfzd: 0, ...noLevel, standStatus: '', pgzt: '', checkerName: '', queryFlag: '1', staFlag: '' }

export const initialFilter = (): ListFilter => ({ ...initParams(), ...initialFields })

/** All enterprises that the statistics count in an area. Only the area's own code is set, not those of the areas that contain it. */
export function filterOfArea(area: Code): ListFilter {
  const [provinceCode, cityCode, countyCode] = levelsOf(area).map(code => is(code, area) ? code : '')
  return { ...initialFields, dwmc: '', provinceCode, cityCode, countyCode, fixed: 0, staFlag: '1' }
}

/** The level of the assessing authority, as the value of an area field. */
export function assessorLevelOf({ provinceCode2, cityCode2, countyCode2 }: ListFilter): Area {
  return { provinceCode: provinceCode2, cityCode: cityCode2, countyCode: countyCode2, fixed: 0 }
}

export function requestParams(filter: ListFilter) {
  const { dwmc, queryFlag, sfzd, standStatus, pgzt, staFlag, checkerName } = filter
  return { dwmc, queryFlag, areaCode: requestedAreaCode(filter), sfzd, level: narrowestArea(assessorLevelOf(filter)), standStatus, pgzt, staFlag, checkerName }
}

import type { SearchFilter } from '../../ui/searchFilter'
import { shallowRef } from 'vue'
import { levelsOf } from '../../records/areas'

/** Which enterprises the assessment list shows. Codes that end in "2" are the level of the assessing authority. */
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

/** What the home or the filter screen hands to the list. */
export const data = shallowRef<ListFilter>()

export const noLevel = { provinceCode2: '', cityCode2: '', countyCode2: '' }

/** All enterprises that the statistics count in an area: its code goes by itself, without those of the areas around it. */
export function filterOfArea(area: string): ListFilter {
  const [provinceCode, cityCode, countyCode] = levelsOf(area).map(code => code === area ? code : '')
  return { dwmc: '', sfzd: 0, provinceCode, cityCode, countyCode, fixed: 0, ...noLevel, standStatus: '', pgzt: '', checkerName: '', queryFlag: '1', staFlag: '1' }
}

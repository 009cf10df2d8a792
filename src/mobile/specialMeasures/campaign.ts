import type { ScreeningRow } from '../../records/campaign'
import type { SearchFilter } from '../../ui/searchFilter'
import { shallowRef } from 'vue'

/** What the filter screen that was confirmed last hands to its list. */
export const queryData = shallowRef<SearchFilter & Record<string, any>>()

/** The enterprise that the inspector works on. */
export const baseInfo = shallowRef<ScreeningRow>()

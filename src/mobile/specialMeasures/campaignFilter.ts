import type { SearchFilter } from '../../ui/list/searchFilter'
import { sessionValue } from '../../shell/session'

/** The common filter, plus the fields of each list's own filter screen. */
export type CampaignFilter = SearchFilter & Record<string, any>

/** The last confirmed filter, handed from its screen to the list. */
export const queryData = sessionValue<CampaignFilter>()

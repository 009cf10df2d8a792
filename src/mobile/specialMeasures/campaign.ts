import type { SearchFilter } from '../../ui/list/searchFilter'
import { sessionValue } from '../../shell/session'

/** Each list reads what its own filter screen asks for. */
export type CampaignFilter = SearchFilter & Record<string, any>

/** What the filter screen that was confirmed last hands to its list. */
export const queryData = sessionValue<CampaignFilter>()

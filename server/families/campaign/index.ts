import type { Family } from '../../api'
import { campaignFamily } from './campaign'
import { campaignSummary } from './campaignSummary'
import { investigationFamily } from './investigations'
import { problemFamily } from './problems'
import { recheckFamily } from './rechecks'
import { reportedWasteFamily } from './reportedWastes'

export const campaignFamilies: Family[] = [
  campaignFamily,
  reportedWasteFamily,
  investigationFamily,
  recheckFamily,
  problemFamily,
  campaignSummary,
]

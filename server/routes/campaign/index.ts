import type { RouteGroup } from '../../api'
import { campaignRoutes } from './campaign'
import { campaignSummaryRoutes } from './campaignSummary'
import { investigationRoutes } from './investigations'
import { problemRoutes } from './problems'
import { recheckRoutes } from './rechecks'
import { reportedWasteRoutes } from './reportedWastes'

export const campaignRouteGroups: RouteGroup[] = [
  campaignRoutes,
  reportedWasteRoutes,
  investigationRoutes,
  recheckRoutes,
  problemRoutes,
  campaignSummaryRoutes,
]

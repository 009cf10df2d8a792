import type { RouteGroup } from '../../api'
import { managementPlanRoutes } from './managementPlans'
import { permitAuditRoutes } from './permitAudits'
import { permitRoutes } from './permits'
import { planListRoutes } from './planLists'
import { planVersionRoutes } from './planVersions'
import { requestFilingRoutes } from './requestFiling'
import { reviewRoutes } from './reviews'

export const planRouteGroups: RouteGroup[] = [
  permitRoutes,
  permitAuditRoutes,
  managementPlanRoutes,
  planVersionRoutes,
  planListRoutes,
  requestFilingRoutes,
  reviewRoutes,
]

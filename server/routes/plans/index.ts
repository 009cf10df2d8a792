import type { RouteGroup } from '../../api'
import { managementPlanRoutes } from './managementPlans'
import { permitAuditRoutes } from './permitAudits'
import { permitRoutes } from './permits'
import { planLists } from './planLists'
import { planVersions } from './planVersions'
import { requestFiling } from './requestFiling'
import { reviewRoutes } from './reviews'

export const planRouteGroups: RouteGroup[] = [
  permitRoutes,
  permitAuditRoutes,
  managementPlanRoutes,
  planVersions,
  planLists,
  requestFiling,
  reviewRoutes,
]

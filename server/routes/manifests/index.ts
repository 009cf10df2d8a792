import type { RouteGroup } from '../../api'
import { manifestDetailRoutes } from './manifestDetail'
import { manifestListRoutes } from './manifestLists'
import { reportingRoutes } from './reporting'
import { stepRoutes } from './stepRoutes'
import { substituteRoutes } from './substitutes'
import { trackRoutes } from './tracks'

export const manifestRouteGroups: RouteGroup[] = [
  substituteRoutes,
  stepRoutes,
  reportingRoutes,
  manifestListRoutes,
  manifestDetailRoutes,
  trackRoutes,
]

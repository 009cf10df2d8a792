import type { RouteGroup } from '../../api'
import { manifestDetail } from './manifestDetail'
import { manifestLists } from './manifestLists'
import { reporting } from './reporting'
import { stepRoutes } from './stepRoutes'
import { substitutes } from './substitutes'
import { trackRoutes } from './tracks'

export const manifestRouteGroups: RouteGroup[] = [
  substitutes,
  stepRoutes,
  reporting,
  manifestLists,
  manifestDetail,
  trackRoutes,
]

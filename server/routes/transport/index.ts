import type { RouteGroup } from '../../api'
import { carrierRoutes } from './carriers'
import { crewRoutes } from './crews'
import { transportRoutes } from './transport'
import { transportReviewRoutes } from './transportReview'
import { vehiclePositionRoutes } from './vehiclePositions'

export const transportRouteGroups: RouteGroup[] = [
  transportRoutes,
  crewRoutes,
  transportReviewRoutes,
  vehiclePositionRoutes,
  carrierRoutes,
]

import type { RouteGroup } from '../../api'
import { carriers } from './carriers'
import { crewRoutes } from './crews'
import { transport } from './transport'
import { transportReviewRoutes } from './transportReview'
import { vehiclePositions } from './vehiclePositions'

export const transportRouteGroups: RouteGroup[] = [
  transport,
  crewRoutes,
  transportReviewRoutes,
  vehiclePositions,
  carriers,
]

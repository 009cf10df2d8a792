import type { RouteGroup } from '../../api'
import { archiveRoutes } from './archives'
import { inspectionRoutes } from './inspections'
import { regulatorHomeRoutes } from './regulatorHome'
import { warningRoutes } from './warnings'

export const supervisionRouteGroups: RouteGroup[] = [
  archiveRoutes,
  inspectionRoutes,
  regulatorHomeRoutes,
  warningRoutes,
]

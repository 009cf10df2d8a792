import type { RouteGroup } from '../../api'
import { archives } from './archives'
import { inspectionRoutes } from './inspections'
import { regulatorHome } from './regulatorHome'
import { warningRoutes } from './warnings'

export const supervisionRouteGroups: RouteGroup[] = [
  archives,
  inspectionRoutes,
  regulatorHome,
  warningRoutes,
]

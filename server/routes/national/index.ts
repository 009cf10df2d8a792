import type { RouteGroup } from '../../api'
import { nationalLabelRoutes } from './nationalLabels'
import { nationalRegisterRoutes } from './nationalRegister'

export const nationalRouteGroups: RouteGroup[] = [
  nationalLabelRoutes,
  nationalRegisterRoutes,
]

import type { RouteGroup } from '../../api'
import { nationalLabels } from './nationalLabels'
import { nationalRegister } from './nationalRegister'

export const nationalRouteGroups: RouteGroup[] = [
  nationalLabels,
  nationalRegister,
]

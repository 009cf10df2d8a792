import type { RouteGroup } from '../../api'
import { batteryLabelRoutes } from './batteryLabels'
import { batteryOutlets } from './batteryOutlets'
import { batteryTransfer } from './batteryTransfer'
import { gatherInbound } from './gatherInbound'

export const batteryRouteGroups: RouteGroup[] = [
  batteryLabelRoutes,
  batteryOutlets,
  batteryTransfer,
  gatherInbound,
]

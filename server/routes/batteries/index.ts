import type { RouteGroup } from '../../api'
import { batteryLabelRoutes } from './batteryLabels'
import { batteryOutletRoutes } from './batteryOutlets'
import { batteryTransferRoutes } from './batteryTransfer'
import { gatherInboundRoutes } from './gatherInbound'

export const batteryRouteGroups: RouteGroup[] = [
  batteryLabelRoutes,
  batteryOutletRoutes,
  batteryTransferRoutes,
  gatherInboundRoutes,
]

import type { RouteGroup } from '../../api'
import { enterpriseLedgers } from './enterpriseLedgers'
import { facilities } from './facilities'
import { labels } from './labels'
import { ledgerRoutes } from './ledger'
import { ledgerPicks } from './ledgerPicks'
import { medicalRoutes } from './medicalLedger'
import { ownClearingRoutes } from './ownClearings'
import { warehouseRoutes } from './warehouses'
import { wasteRoutes } from './wastes'

export const ledgerRouteGroups: RouteGroup[] = [
  wasteRoutes,
  facilities,
  ledgerRoutes,
  enterpriseLedgers,
  ownClearingRoutes,
  ledgerPicks,
  medicalRoutes,
  labels,
  warehouseRoutes,
]

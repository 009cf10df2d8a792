import type { RouteGroup } from '../../api'
import { enterpriseLedgerRoutes } from './enterpriseLedgers'
import { facilityRoutes } from './facilities'
import { labelRoutes } from './labels'
import { ledgerRoutes } from './ledger'
import { ledgerPickRoutes } from './ledgerPicks'
import { medicalRoutes } from './medicalLedger'
import { ownClearingRoutes } from './ownClearings'
import { warehouseRoutes } from './warehouses'
import { wasteRoutes } from './wastes'

export const ledgerRouteGroups: RouteGroup[] = [
  wasteRoutes,
  facilityRoutes,
  ledgerRoutes,
  enterpriseLedgerRoutes,
  ownClearingRoutes,
  ledgerPickRoutes,
  medicalRoutes,
  labelRoutes,
  warehouseRoutes,
]

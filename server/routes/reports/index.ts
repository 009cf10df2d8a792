import type { RouteGroup } from '../../api'
import { analysisRoutes } from './analysis'
import { declarationLineRoutes } from './declarationLines'
import { declarationRoutes } from './declarations'
import { energyBillRoutes } from './energyBills'
import { industryReportRoutes } from './industryReports'
import { intakeReportRoutes } from './intakeReports'
import { operatorMonthRoutes } from './operatorMonths'
import { operatorReportRoutes } from './operatorReports'
import { operatorTableRoutes } from './operatorTables'

export const reportRouteGroups: RouteGroup[] = [
  intakeReportRoutes,
  operatorMonthRoutes,
  operatorTableRoutes,
  declarationLineRoutes,
  analysisRoutes,
  declarationRoutes,
  industryReportRoutes,
  operatorReportRoutes,
  energyBillRoutes,
]

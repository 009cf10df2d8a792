import type { RouteGroup } from '../../api'
import { analysis } from './analysis'
import { declarationLines } from './declarationLines'
import { declarationRoutes } from './declarations'
import { energyBillRoutes } from './energyBills'
import { industryReportRoutes } from './industryReports'
import { intakeReportRoutes } from './intakeReports'
import { operatorMonthRoutes } from './operatorMonths'
import { operatorReportRoutes } from './operatorReports'
import { operatorTables } from './operatorTables'

export const reportRouteGroups: RouteGroup[] = [
  intakeReportRoutes,
  operatorMonthRoutes,
  operatorTables,
  declarationLines,
  analysis,
  declarationRoutes,
  industryReportRoutes,
  operatorReportRoutes,
  energyBillRoutes,
]

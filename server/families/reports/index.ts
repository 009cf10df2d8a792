import type { Family } from '../../api'
import { analysis } from './analysis'
import { declarationLines } from './declarationLines'
import { declarationFamily } from './declarations'
import { energyBillFamily } from './energyBills'
import { industryReportFamily } from './industryReports'
import { intakeReportFamily } from './intakeReports'
import { operatorMonthFamily } from './operatorMonths'
import { operatorReportFamily } from './operatorReports'
import { operatorTables } from './operatorTables'

export const reportFamilies: Family[] = [
  intakeReportFamily,
  operatorMonthFamily,
  operatorTables,
  declarationLines,
  analysis,
  declarationFamily,
  industryReportFamily,
  operatorReportFamily,
  energyBillFamily,
]

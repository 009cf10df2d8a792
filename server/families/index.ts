import type { Family } from '../api'
import { intakeReportFamily } from './intakeReports'
import { permitFamily } from './permits'
import { transport } from './transport'
import { vehiclePositions } from './vehiclePositions'

/** Every family of records that the stand-in keeps; a new one is added here. */
export const families: Family[] = [
  transport,
  vehiclePositions,
  permitFamily,
  intakeReportFamily,
]

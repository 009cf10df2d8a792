import type { Family } from '../api'
import { facilities } from './facilities'
import { intakeReportFamily } from './intakeReports'
import { labels } from './labels'
import { ledgerFamily } from './ledger'
import { ledgerPicks } from './ledgerPicks'
import { permitFamily } from './permits'
import { transport } from './transport'
import { uploads } from './uploads'
import { vehiclePositions } from './vehiclePositions'
import { wasteFamily } from './wastes'

/** Every family of records that the stand-in keeps; a new one is added here. */
export const families: Family[] = [
  transport,
  vehiclePositions,
  permitFamily,
  intakeReportFamily,
  wasteFamily,
  facilities,
  ledgerFamily,
  ledgerPicks,
  labels,
  uploads,
]

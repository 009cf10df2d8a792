import type { Family } from '../../api'
import { enterpriseLedgers } from './enterpriseLedgers'
import { facilities } from './facilities'
import { labels } from './labels'
import { ledgerFamily } from './ledger'
import { ledgerPicks } from './ledgerPicks'
import { medicalFamily } from './medicalLedger'
import { ownClearingFamily } from './ownClearings'
import { warehouseFamily } from './warehouses'
import { wasteFamily } from './wastes'

export const ledgerFamilies: Family[] = [
  wasteFamily,
  facilities,
  ledgerFamily,
  enterpriseLedgers,
  ownClearingFamily,
  ledgerPicks,
  medicalFamily,
  labels,
  warehouseFamily,
]

import type { Family } from '../../api'
import { archives } from './archives'
import { inspectionFamily } from './inspections'
import { regulatorHome } from './regulatorHome'
import { warningFamily } from './warnings'

export const supervisionFamilies: Family[] = [
  archives,
  inspectionFamily,
  regulatorHome,
  warningFamily,
]

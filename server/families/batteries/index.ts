import type { Family } from '../../api'
import { batteryLabelFamily } from './batteryLabels'
import { batteryOutlets } from './batteryOutlets'
import { batteryTransfer } from './batteryTransfer'
import { gatherInbound } from './gatherInbound'

export const batteryFamilies: Family[] = [
  batteryLabelFamily,
  batteryOutlets,
  batteryTransfer,
  gatherInbound,
]

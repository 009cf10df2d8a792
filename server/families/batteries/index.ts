import type { Family } from '../../api'
import { batteryOutlets } from './batteryOutlets'
import { batteryTransfer } from './batteryTransfer'
import { gatherInbound } from './gatherInbound'

export const batteryFamilies: Family[] = [
  batteryOutlets,
  batteryTransfer,
  gatherInbound,
]

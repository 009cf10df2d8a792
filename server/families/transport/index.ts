import type { Family } from '../../api'
import { carriers } from './carriers'
import { crewFamily } from './crews'
import { transport } from './transport'
import { transportReviewFamily } from './transportReview'
import { vehiclePositions } from './vehiclePositions'

export const transportFamilies: Family[] = [
  transport,
  crewFamily,
  transportReviewFamily,
  vehiclePositions,
  carriers,
]

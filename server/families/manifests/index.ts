import type { Family } from '../../api'
import { manifestDetail } from './manifestDetail'
import { manifestLists } from './manifestLists'
import { reporting } from './reporting'
import { road } from './road'
import { substitutes } from './substitutes'
import { trackFamily } from './tracks'

export const manifestFamilies: Family[] = [
  substitutes,
  road,
  reporting,
  manifestLists,
  manifestDetail,
  trackFamily,
]

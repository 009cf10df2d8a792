import type { Family } from '../../api'
import { nationalLabels } from './nationalLabels'
import { nationalRegister } from './nationalRegister'

export const nationalFamilies: Family[] = [
  nationalLabels,
  nationalRegister,
]

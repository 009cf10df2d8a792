import type { Family } from '../../api'
import { olderHomes } from './homes'
import { olderSignIn } from './signIn'

/** The interface of the first generation, on the records that the other families keep. */
export const olderFamilies: Family[] = [
  olderSignIn,
  olderHomes,
]

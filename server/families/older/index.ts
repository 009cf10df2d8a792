import type { Family } from '../../api'
import { olderApprovals } from './approvals'
import { olderEnterprises } from './enterprises'
import { olderFiling } from './filing'
import { olderHomes } from './homes'
import { olderLabels } from './labels'
import { olderLedger } from './ledger'
import { olderSignIn } from './signIn'
import { olderStatistics } from './statistics'

/** The interface of the first generation, on the records that the other families keep. */
export const olderFamilies: Family[] = [
  olderSignIn,
  olderHomes,
  olderLedger,
  olderLabels,
  olderEnterprises,
  olderApprovals,
  olderFiling,
  olderStatistics,
]

import type { RouteGroup } from '../../api'
import { legacyApprovals } from './approvals'
import { legacyCarrierFiling } from './carrierFiling'
import { legacyChain } from './chain'
import { legacyCompletion } from './completion'
import { legacyDriving } from './driving'
import { legacyEnterprises } from './enterprises'
import { legacyFiling } from './filing'
import { legacyHomes } from './homes'
import { legacyLabels } from './labels'
import { legacyLedger } from './ledger'
import { legacyLoading } from './loading'
import { legacyOrders } from './orders'
import { legacySignIn } from './signIn'
import { legacyStatistics } from './statistics'
import { legacyTracks } from './tracks'

/** The first generation of the API, which works on the same records as the current one. */
export const legacyRouteGroups: RouteGroup[] = [
  legacySignIn,
  legacyHomes,
  legacyOrders,
  legacyLedger,
  legacyLabels,
  legacyEnterprises,
  legacyApprovals,
  legacyFiling,
  legacyLoading,
  legacyDriving,
  legacyCompletion,
  legacyStatistics,
  legacyChain,
  legacyCarrierFiling,
  legacyTracks,
]

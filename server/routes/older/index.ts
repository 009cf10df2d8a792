import type { RouteGroup } from '../../api'
import { olderApprovals } from './approvals'
import { olderCarrierFiling } from './carrierFiling'
import { olderChain } from './chain'
import { olderCompletion } from './completion'
import { olderDriving } from './driving'
import { olderEnterprises } from './enterprises'
import { olderFiling } from './filing'
import { olderHomes } from './homes'
import { olderLabels } from './labels'
import { olderLedger } from './ledger'
import { olderLoading } from './loading'
import { olderOrders } from './orders'
import { olderSignIn } from './signIn'
import { olderStatistics } from './statistics'
import { olderTracks } from './tracks'

/** The first generation of the API, which works on the same records as the current one. */
export const olderRouteGroups: RouteGroup[] = [
  olderSignIn,
  olderHomes,
  olderOrders,
  olderLedger,
  olderLabels,
  olderEnterprises,
  olderApprovals,
  olderFiling,
  olderLoading,
  olderDriving,
  olderCompletion,
  olderStatistics,
  olderChain,
  olderCarrierFiling,
  olderTracks,
]

import { screens } from '../../../shell/router'

export default screens({
  businessDisposalRecord: { page: () => import('./businessDisposalRecord.vue') },
  /** Not reachable from any screen. */
  managePlanRecord: { page: () => import('./managePlanRecord.vue') },
})

import { screens } from '../../../shell/router'

export default screens({
  businessDisposalRecord: { page: () => import('./businessDisposalRecord.vue') },
  managePlanRecord: { page: () => import('./managePlanRecord.vue') },
})

import { screens } from '../../../shell/router'

/** Higher authorities check again what was screened, and see how far their area is. */
export default screens({
  businessRecheckView: { page: () => import('./businessRecheckView.vue'), params: { businessInfo: null }, held: true },
  businessRecheckList: { page: () => import('./businessRecheckList.vue'), params: { businessInfo: null, dwmc: null } },
  businessCheckDisposal: { page: () => import('./businessCheckDisposal.vue'), params: { measureInfo: null, dwmc: '', info: null, data: null } },
  businessSummary: { page: () => import('./businessSummary.vue') },
})

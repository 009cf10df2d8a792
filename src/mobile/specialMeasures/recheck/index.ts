import { screens } from '../../../shell/router'

/** Higher authorities recheck screened enterprises and see the campaign's progress in their area. */
export default screens({
  businessRecheckView: { page: () => import('./businessRecheckView.vue'), params: { businessInfo: null }, keepMounted: true },
  businessRecheckList: { page: () => import('./businessRecheckList.vue'), params: { businessInfo: null, dwmc: null } },
  businessCheckDisposal: { page: () => import('./businessCheckDisposal.vue'), params: { measureInfo: null, dwmc: '', info: null, data: null } },
  businessSummary: { page: () => import('./businessSummary.vue') },
})

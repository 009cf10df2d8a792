import { screens } from '../../../shell/router'

/** The steps to file a manifest for waste that is cleared as it arises: plan, waste, transport unit, quantity. And two pickers for the ledger records that a self-disposal or a hand-over uses. */
export default screens({
  planListClean: { page: () => import('./planList.vue') },
  wasteClean: { page: () => import('./wasteList.vue'), params: { plan: null } },
  transClean: { page: () => import('./transList.vue'), params: { manifestObj: null } },
  summaryClean: { page: () => import('./saveManifest.vue'), params: { manifestObj: null, outNum: null, wasteInfo: null } },
  cleanDisposal: { page: () => import('./cleanList.vue'), params: { waste: null } },
  cleanInboundOut: { page: () => import('./cleanOut.vue'), params: { waste: null, fromSelf: null } },
})

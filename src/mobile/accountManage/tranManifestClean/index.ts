import { screens } from '../../../shell/router'

/** A manifest for waste that is cleared as it arises: plan, waste, transport unit, quantity. And the records that such a manifest or a self-disposal takes. */
export default screens({
  planListClean: { page: () => import('./planList.vue') },
  wasteClean: { page: () => import('./wasteList.vue'), params: { plan: null } },
  transClean: { page: () => import('./transList.vue'), params: { manifestObj: null } },
  summaryClean: { page: () => import('./saveManifest.vue'), params: { manifestObj: null, outNum: null, wasteInfo: null }, held: true },
  cleanDisposal: { page: () => import('./cleanList.vue'), params: { waste: null } },
  cleanInboundOut: { page: () => import('./cleanOut.vue'), params: { waste: null, fromSelf: null } },
})

import { screens } from '../../../shell/router'

/** Waste that is cleared as it arises, without being stored: its ledger, the producer's self-disposals, and the transfers with manifests. */
export default screens({
  toProductCleaAccount: { page: () => import('./productCleanAccountList.vue') },
  toNewProductWaste: { page: () => import('./productNewWasteList.vue') },
  toAddCleanAccount: { page: () => import('./productAccountDealTwo.vue'), params: { wasteData: null } },
  CleaAccountDetail: { page: () => import('./cleanAccountDetail.vue'), params: { data: null } },
  toProductAccount: { page: () => import('./productAccountList.vue') },
  toProductWaste: { page: () => import('./productWasteList.vue') },
  toProductDealAdd: { page: () => import('./productAccountDeal.vue'), params: { wasteData: null }, keepMounted: true },
  toProductDealDetail: { page: () => import('./productAccountDealDeatil.vue'), params: { id: null } },
  toProductAccountTran: { page: () => import('./productTranList.vue') },
})

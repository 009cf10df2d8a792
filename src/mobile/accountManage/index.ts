import { screens } from '../../shell/router'

/** A producer's storage ledger, which many names call "account". Waste is put into storage (`toWasteList`, `toAccoutAdd`), and taken out for self-disposal (`toAccountSurplus`, `toAccountDeal`). */
export default screens({
  toWasteList: { page: () => import('./wasteList.vue'), params: { item: {}, index: null } },
  toAccoutAdd: { page: () => import('./accountAdd.vue'), params: { wasteData: null, index: null, backUrl: null, item: {}, type: null } },
  toAccountSurplus: { page: () => import('./accountSurplus.vue') },
  toAccountDeal: { page: () => import('./accountDeal.vue'), params: { selectWaste: null } },
})

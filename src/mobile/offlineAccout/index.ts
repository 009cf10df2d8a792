import { screens } from '../../shell/router'

/** Drafts of ledger entries. They are written and listed without signing in (`offlineAccout`, `offlineAccountList`), and turned into entries after signing in (`offlineAccountFindList`). */
export default screens({
  offlineAccout: { page: () => import('./accountAdd.vue'), params: { index: null, item: {}, type: null }, keepMounted: true },
  offlineAccountList: { page: () => import('./accountList.vue') },
  offlineAccountFindList: { page: () => import('./accountFindList.vue'), params: { backUrl: null, wasteData: null } },
})

import { screens } from '../../shell/router'

export default screens({
  offlineAccout: { page: () => import('./accountAdd.vue'), params: { index: null, item: {}, type: null }, keepMounted: true },
  offlineAccountList: { page: () => import('./accountList.vue') },
  offlineAccountFindList: { page: () => import('./accountFindList.vue'), params: { backUrl: null, wasteData: null } },
})

import { screens } from '../../shell/router'

export default screens({
  productwaste: { page: () => import('./productwaste.vue') },
  productPersonInfo: { page: () => import('./productPersonInfo.vue') },
  productManagePlanQuery: { page: () => import('./productManageQuery.vue'), params: { type: null } },
})

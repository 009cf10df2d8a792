import { screens } from '../../../shell/router'

export default screens({
  ManagePlanQuery: { page: () => import('./ManagePlanQuery.vue') },
  tBasManageApproval: { page: () => import('./tBasManageApproval.vue'), params: { manageId: null, type: null } },
  ManagePlanCheck: { page: () => import('./ManagePlanCheck.vue'), params: { data: null } },
})

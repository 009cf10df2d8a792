import { screens } from '../../../shell/router'

const tabParams = { manageType: '2', qybh: null }

export default screens({
  ManagePlanNationalQuery: { page: () => import('./ManagePlanQuery.vue') },
  tBasMagPlanEntNewNational: { page: () => import('./tBasMagPlanEntNew.vue'), params: { manage: null, ...tabParams } },
  tBasMagNewWasteInfoNational: { page: () => import('./tBasMagNewWasteInfo.vue'), params: { pkIdOld: null, ...tabParams } },
  tBasMagTranNewPlanNational: { page: () => import('./tBasMagTranNewPlan.vue'), params: { manage: null, ...tabParams } },
})

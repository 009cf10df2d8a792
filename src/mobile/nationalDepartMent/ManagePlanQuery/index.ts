import { screens } from '../../../shell/router'

const tab = { manageType: '2', qybh: null }

export default screens({
  ManagePlanNationalQuery: { page: () => import('./ManagePlanQuery.vue') },
  tBasMagPlanEntNewNational: { page: () => import('./tBasMagPlanEntNew.vue'), params: { manage: null, ...tab } },
  tBasMagNewWasteInfoNational: { page: () => import('./tBasMagNewWasteInfo.vue'), params: { pkIdOld: null, ...tab } },
  tBasMagTranNewPlanNational: { page: () => import('./tBasMagTranNewPlan.vue'), params: { manage: null, ...tab } },
})

import { screens } from '../../../shell/router'

const wastes = () => import('./tBasMagWaste.vue')
const transferPlans = () => import('./tBasMagTranPlan.vue')
const transferPlan = () => import('./tBasMagTranPlanInfo.vue')

const tab = { manage: null, manageType: null }

export default screens({
  ManagePlanQuery: { page: () => import('./ManagePlanQuery.vue') },
  tBasManageApproval: { page: () => import('./tBasManageApproval.vue'), params: { manageId: null, type: null } },
  ManagePlanCheck: { page: () => import('./tBasMagPlanEntNew/tBasManageCheck.vue'), params: { data: null } },

  tBasMagPlanEnt: { page: () => import('./tBasMagPlanEnt.vue'), params: { manage: null } },
  tBasMagWaste: { page: wastes, params: { manage: null } },
  tBasMagTranPlan: { page: transferPlans, params: { manage: null } },
  tBasMagTranPlanInfo: { page: transferPlan, params: { planNo: null } },
  tBasMagSelfmeasures: { page: () => import('./tBasMagSelfmeasures.vue'), params: { manage: null } },
  tBasMagSelfmeasuresInfo: { page: () => import('./tBasMagSelfmeasuresInfo.vue'), params: { pkIdOld: null } },

  tBasMagPlanEntNew: { page: () => import('./tBasMagPlanEntNew/tBasMagPlanEntNew.vue'), params: tab },
  tBasEquipmentList: { page: () => import('./tBasMagPlanEntNew/tBasEquipmentList.vue'), params: tab },
  tBasequipmentInfo: { page: () => import('./tBasMagPlanEntNew/tBasequipmentInfo.vue'), params: { equipmentId: null } },
  tBasMagNewWaste: { page: wastes, params: tab },
  tBasMagNewWasteInfo: { page: () => import('./tBasMagPlanEntNew/tBasMagNewWasteInfo.vue'), params: { pkIdOld: null, manageType: null } },
  tBasMagTranNewPlan: { page: transferPlans, params: tab },
  tBasMagTranNewPlanInfo: { page: transferPlan, params: { planNo: null, manageType: null } },
  tBasMagSummary: { page: () => import('./tBasMagPlanEntNew/tBasMagSummary.vue'), params: tab },
})

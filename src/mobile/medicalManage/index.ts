import { screens } from '../../shell/router'

export default screens({
  toMedicalIndex: { page: () => import('./medicalIndex.vue') },
  toMedicalWste: { page: () => import('./wasteList.vue') },
  toMedicalAccount: { page: () => import('./medicalAccountAdd.vue'), params: { wasteData: null } },
  toMedicalAccountSurplus: { page: () => import('./medicalAccountSurplus.vue') },
  toMedicalPlan: { page: () => import('./medicalPlanList.vue') },
  toMedicalPlanAdd: { page: () => import('./medicalPlanAdd.vue'), params: { plan: null }, held: true },
  medicalAccountList: { page: () => import('./medicalAccountList.vue'), params: { waste: null, entries: [] } },
})

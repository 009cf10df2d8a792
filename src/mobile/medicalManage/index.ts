import { screens } from '../../shell/router'

export default screens({
  toMedicalIndex: { page: () => import('./medicalIndex.vue') },
  toMedicalWste: { page: () => import('./wasteList.vue') },
  toMedicalAccount: { page: () => import('./medicalAccountAdd.vue'), params: { wasteData: null } },
  toMedicalAccountSurplus: { page: () => import('./medicalAccountSurplus.vue') },
  toMedicalPlan: { page: () => import('./medicalPlanList.vue') },
  toMedicalPlanAdd: { page: () => import('./medicalPlanAdd.vue'), params: { plan: null }, keepMounted: true },
  medicalAccountList: { page: () => import('./medicalAccountList.vue'), params: { waste: null, entries: [] } },
  toMedicalTran: { page: () => import('./medicalTranList.vue'), params: { status: null } },
  toMedicalTranOut: { page: () => import('./medicalTranOut.vue'), params: { tran: null, wasteList: null } },
  tranOutAddMedicalWaste: { page: () => import('./addMedicalWaste.vue'), params: { tranmanifest: null } },
  addMedicalWasteInfo: { page: () => import('./addMedicalWasteInfo.vue'), params: { waste: null, tranmanifest: null } },
  editMedical: { page: () => import('./editMedicalAccountTran.vue'), params: { waste: null } },
})

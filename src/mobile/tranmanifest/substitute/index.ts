import { screens } from '../../../shell/router'

export default screens({
  tranManageDeal: { page: () => import('./tranManageDeal.vue') },
  tranoutConfirm: { page: () => import('./tranoutConfirm.vue'), params: { data: null } },
  saveManageTran: { page: () => import('./saveManageTran.vue'), params: { ysData: '', fwData: null }, keepMounted: true },
  yunitChose: { page: () => import('./yunitChose.vue'), params: { data: {} } },
  junitChose: { page: () => import('./junitChose.vue'), params: { data: {} } },
  wasteChose: { page: () => import('./wasteChose.vue'), params: { ysData: {}, fwData: {} } },
})

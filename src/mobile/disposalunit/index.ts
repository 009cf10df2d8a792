import { screens } from '../../shell/router'

export default screens({
  disposalunit: { page: () => import('./disposalunit.vue') },
  tBasCerBaseCompany: { page: () => import('./cerbaseQueryList.vue') },
  finish: { page: () => import('./finish.vue'), params: { tranmanifest: null, wasteList: null } },
  finishCode: { page: () => import('./finishCode.vue'), params: { tranmanifest: null, wasteList: null } },
  toMedicalfinish: { page: () => import('./medicalFinish.vue'), params: { tranmanifest: null, wasteList: null } },
  finishOSTREL: { page: () => import('./finishOSTREL.vue'), params: { tranmanifest: null } },
  toMedicalfinishOSTREL: { page: () => import('./medicalFinishOSTREL.vue'), params: { tranmanifest: null } },
})

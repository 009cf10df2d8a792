import { screens } from '../../shell/router'

export default screens({
  disposalunit: { page: () => import('./disposalunit.vue') },
  tBasCerBaseCompany: { page: () => import('./cerbaseQueryList.vue') },
  /** `finish` receives each waste as a whole, `finishCode` by ledger batch. In ostrel, wastes are received one at a time, on the last two screens. */
  finish: { page: () => import('./finish.vue'), params: { tranmanifest: null, wasteList: null } },
  finishCode: { page: () => import('./finishCode.vue'), params: { tranmanifest: null, wasteList: null } },
  toMedicalfinish: { page: () => import('./medicalFinish.vue'), params: { tranmanifest: null, wasteList: null } },
  finishOSTREL: { page: () => import('./finishOSTREL.vue'), params: { tranmanifest: null } },
  toMedicalfinishOSTREL: { page: () => import('./medicalFinishOSTREL.vue'), params: { tranmanifest: null } },
})

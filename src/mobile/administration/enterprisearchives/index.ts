import { screens } from '../../../shell/router'

const subject = { qybh: null, dwmc: '', query: null }

export default screens({
  enterSelectarchives: { page: () => import('./enterSelectarchives.vue'), params: { query: null } },
  enterSelectDel: { page: () => import('./enterSelectDel.vue'), params: subject },
  enterManageTran: { page: () => import('./enterManageTran.vue'), params: subject },
  enterLicense: { page: () => import('./enterLicense.vue'), params: subject },
  enterAreport: { page: () => import('./enterAreport.vue'), params: subject },
  enterTranManifest: { page: () => import('./enterTranManifest.vue'), params: subject },
  updateGllb: { page: () => import('./updateGllb.vue'), params: { enterInfo: null, query: null } },
})

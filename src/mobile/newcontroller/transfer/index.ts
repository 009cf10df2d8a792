import { screens } from '../../../shell/router'

const chosen = { zyldbh: '', wastename: '', wastecode: '', planno: '', dw: '', list: 'transferList' }

/** The start of a transfer, for producers and for collection points. */
export default screens({
  transferList: { page: () => import('./transferList.vue') },
  gatherTransferList: { page: () => import('./gatherTransferList.vue') },
  transferInformationPage: { page: () => import('./transferInformationPage.vue'), params: { list: 'transferList' } },
  uploadPhonePage: { page: () => import('./uploadPhonePage.vue'), params: chosen },
  uploadPhoneClearPage: { page: () => import('./uploadPhoneClearPage.vue'), params: chosen },
})

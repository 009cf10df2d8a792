import { screens } from '../../../shell/router'

export default screens({
  administration: { page: () => import('./administration.vue') },
  qrcodeInformation: { page: () => import('./qrcodeInformation.vue'), params: { qrinfo: null } },
})

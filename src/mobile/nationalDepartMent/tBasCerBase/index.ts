import { screens } from '../../../shell/router'

export default screens({
  tBasCerBaseNational: { page: () => import('./tBasCerBase.vue') },
  tBasCerBaseInfoNational: { page: () => import('./tBasCerBaseInfo.vue'), params: { cerbase: null, type: '2', qybh: null } },
})

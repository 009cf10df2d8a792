import { screens } from '../../../shell/router'

export default screens({
  tBasCerBase: { page: () => import('./tBasCerBase.vue') },
  tBasCerBaseInfo: { page: () => import('./tBasCerBaseInfo.vue'), params: { cerbase: null } },
  checkCerbase: { page: () => import('./checkCerbase.vue'), params: { data: null } },
  tBasApplyResult: { page: () => import('./tBasApplyResult.vue'), params: { cerbase: null } },
})

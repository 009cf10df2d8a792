import { screens } from '../../shell/router'

export default screens({
  nationalTranMain: { page: () => import('./index.vue'), keepMounted: true },
  nationalLogin: { page: () => import('./nationalLog.vue') },
  deil: { page: () => import('./deil.vue'), params: { data: [] } },
})

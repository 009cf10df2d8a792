import { screens } from '../../shell/router'

export default screens({
  echartz: { page: () => import('./echartz.vue'), params: { query: null, code: null } },
})

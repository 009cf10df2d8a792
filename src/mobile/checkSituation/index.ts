import { screens } from '../../shell/router'

/** What province authorities find when they inspect operators on site. */
export default screens({
  checkSituation: { page: () => import('./checkSituation.vue') },
  addCheckSituation: { page: () => import('./addCheckSituation.vue'), params: { operate: 'add', data: null } },
})

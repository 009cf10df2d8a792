import { screens } from '../../shell/router'

/** The national edition's yearly figures, with charts and the report server's pages. */
export default screens({
  statisticsList: { page: () => import('./statisticsList.vue') },
  wfcsStatistics: { page: () => import('./wfcsStatistics.vue'), params: { id: null, type: null } },
  wflyStatistics: { page: () => import('./wflyStatistics.vue'), params: { id: null, type: null } },
})

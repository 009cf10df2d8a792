import { screens } from '../../../shell/router'

const params = { tranmanifestid: null }

export default screens({
  toTranmanifestDetail: { page: () => import('./tranmanifestDetail.vue'), params },
  toProductTranDetail: { page: () => import('./productTranDetail.vue'), params },
  /** Not reachable from any screen. */
  driverroute: { page: () => import('./driverroute.vue'), params },
})

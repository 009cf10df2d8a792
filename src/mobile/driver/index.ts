import { screens } from '../../shell/router'

export default screens({
  driver: { page: () => import('./driver.vue') },
  /** Not reachable from any screen. */
  driverinfo: { page: () => import('./driverinfo.vue') },
  drivertranstart: { page: () => import('./drivertranstart.vue') },
  driverQr: { page: () => import('./driverQr.vue'), params: { paperno: null } },
  drivertranfinish: { page: () => import('./drivertranfinish.vue') },
  /** Not reachable from any screen. */
  drivertranfinishone: { page: () => import('./drivertranfinishone.vue'), params: { paperno: null } },
  drivertranfinishEnd: { page: () => import('./drivertranfinishEnd.vue') },
  drivertranfinish_BELMAR: { page: () => import('./drivertranfinish_BELMAR.vue') },
  tranmanifesttomedic: { page: () => import('./tranmanifesttomedic.vue'), params: { role: null, query: null } },
})

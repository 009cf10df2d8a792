import { screens } from '../../../shell/router'

/** How the fill-in was opened. Each screen passes it on, so that the way back ends where the user came from. */
const fillInParams = { role: null, query: null, backUrl: null }

export default screens({
  add: { page: () => import('./add.vue'), params: fillInParams },
  wastelist: { page: () => import('./wastelist.vue'), params: { ...fillInParams, manageplan: null } },
  wasteinfo: { page: () => import('./wasteinfo.vue'), params: { ...fillInParams, manageplan: null, waste: [] } },
  /** Not reachable from any screen. */
  Inbound: { page: () => import('./Inbound.vue'), params: { waste: null, query: null } },
})

import { screens } from '../../shell/router'

export default screens({
  transport: { page: () => import('./transport.vue') },
  transportdispatch: { page: () => import('./transportdispatch.vue'), params: { tranmanifest: null } },
})

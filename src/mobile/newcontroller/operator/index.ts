import { screens } from '../../../shell/router'

export default screens({
  management: { page: () => import('./management.vue') },
  managementPersoninfo: { page: () => import('./managementPersoninfo.vue') },
})

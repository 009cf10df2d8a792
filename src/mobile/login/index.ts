import { screens } from '../../shell/router'

export default screens({
  login: { page: () => import('./login.vue') },
  fdLogin: { page: () => import('./fdLogin.vue') },
})

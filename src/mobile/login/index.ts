import { screens } from '../../shell/router'
import login from './login.vue'

export default screens({
  login: { page: async () => ({ default: login }) },
  fdLogin: { page: () => import('./fdLogin.vue') },
})

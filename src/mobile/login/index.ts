import { screens } from '../../shell/router'
import login from './login.vue'

export default screens({
  login: { page: async () => ({ default: login }), isSignIn: true },
  fdLogin: { page: () => import('./fdLogin.vue'), isSignIn: true },
})

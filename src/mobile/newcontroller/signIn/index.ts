import { screens } from '../../../shell/router'

export default screens({
  loginFirst111: { page: () => import('./loginFirst111.vue'), isSignIn: true },
  loginSecound: { page: () => import('./loginSecound.vue') },
})

import { screens } from '../../../shell/router'

export default screens({
  // The way back ends at the address of a sign-in.
  loginFirst111: { page: () => import('./loginFirst111.vue'), address: '/login' },
  loginSecound: { page: () => import('./loginSecound.vue') },
})

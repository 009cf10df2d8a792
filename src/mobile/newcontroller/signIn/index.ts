import { screens } from '../../../shell/router'

export default screens({
  // The address marks it as a sign-in screen: the router keeps no other screen below it.
  loginFirst111: { page: () => import('./loginFirst111.vue'), address: '/login' },
  loginSecound: { page: () => import('./loginSecound.vue') },
})

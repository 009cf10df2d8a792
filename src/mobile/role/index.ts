import { screens } from '../../shell/router'

/** The role hub is both `rolepage` and `rolepage1`. Only the first, by its `query`, resumes the tracking of a driver under way. */
export default screens({
  rolepage: { page: () => import('./role.vue'), params: { query: 6 } },
  rolepage1: { page: () => import('./role.vue'), keepMounted: true },
  toMe: { page: () => import('./me.vue') },
  toPwd: { page: () => import('./pwd.vue') },
  show: { page: () => import('./show.vue') },
})

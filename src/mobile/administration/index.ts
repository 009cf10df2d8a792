import { screens } from '../../shell/router'

export default screens({
  department: { page: () => import('./administrationFirstPage.vue') },
})

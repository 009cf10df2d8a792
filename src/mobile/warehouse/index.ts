import { screens } from '../../shell/router'

export default screens({
  warehouse: { page: () => import('./warehouse.vue') },
})

import { screens } from '../../../shell/router'

export default screens({
  tranplanNational: { page: () => import('./tranplan.vue') },
  nationalTranplanDetail: { page: () => import('./tranplanDetail.vue'), params: { sqxx: null } },
})

import { screens } from '../../shell/router'

export default screens({
  notice: { page: () => import('./noticeindex.vue'), params: { backUrl: null } },
})

import { screens } from '../../shell/router'

export default screens({
  knowledge: { page: () => import('./knowledgeindex.vue'), params: { backUrl: null } },
})

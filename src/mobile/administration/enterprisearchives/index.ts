import { screens } from '../../../shell/router'

export default screens({
  enterSelectarchives: { page: () => import('./enterSelectarchives.vue'), params: { query: null } },
  updateGllb: { page: () => import('./updateGllb.vue'), params: { enterInfo: null, query: null } },
})

import { screens } from '../../../shell/router'

export default screens({
  registerSelect: { page: () => import('./registerSelect.vue') },
  standizedEnterRegister: { page: () => import('./standizedEnterRegister.vue'), params: { data: null } },
  enterPriseSelect: { page: () => import('./enterPriseSelect.vue') },
  registerSubmit: { page: () => import('./registerSubmit.vue'), params: { data: null, enterInfo: {} } },
})

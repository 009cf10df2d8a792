import { screens } from '../../shell/router'

export default screens({
  materialIndex: { page: () => import('./index.vue'), params: { backUrl: null }, keepMounted: true },
  addMaterial: { page: () => import('./addMaterial.vue'), params: { data: {} } },
})

import { screens } from '../../shell/router'

export default screens({
  materialIndex: { page: () => import('./index.vue'), params: { backUrl: null }, held: true },
  addMaterial: { page: () => import('./addMaterial.vue'), params: { data: {} } },
})

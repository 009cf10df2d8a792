import { screens } from '../../../shell/router'

export default screens({
  productionWaste: { page: () => import('./productionWaste.vue') },
  productionPersonInfo: { page: () => import('./productionPersonInfo.vue') },
})

import { screens } from '../../shell/router'

export default screens({
  wasteInfoFromScan: { page: () => import('./wasteInfoFromScan.vue'), params: { waste: {}, actions: [] } },
  faciliityInfoFromScan: { page: () => import('./faciliityInfoFromScan.vue'), params: { facility: {}, wastes: [] } },
})

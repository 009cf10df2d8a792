import { screens } from '../../shell/router'

export default screens({
  wasteInfoFromScan: { page: () => import('./wasteInfoFromScan.vue'), params: { waste: {}, actions: [] } },
  faciliityInfoFromScan: { page: () => import('./faciliityInfoFromScan.vue'), params: { facility: {}, wastes: [] } },
  printLabel: { page: () => import('./printLabel.vue'), params: { ewmwb: null } },
  accountInfo: { page: () => import('./accountInfo.vue'), params: { ewmwb: null } },
  facilityInfo: { page: () => import('./facilityInfo.vue'), params: { ssewmwb: null } },
})

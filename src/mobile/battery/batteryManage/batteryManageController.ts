import { screens } from '../../../shell/router'

const editor = { page: () => import('./createBatch.vue'), params: { id: null, type: null } }

/**
 * The first generation of an outlet's screens, with server endpoints of their own.
 * The app doesn't load them; declaring them replaces the current ones.
 */
export default screens({
  toBatteryUnit: { page: () => import('../BatteryHome.vue'), params: { home: 'toBatteryUnit' } },
  toAccountList: { page: () => import('./gatherInboundList.vue') },
  toAddAccountBatch: editor,
  toEditBattery: editor,
  toViewBattery: { page: () => import('./gatherInboundView.vue'), params: { id: null } },
  toViewDetailBattery: { page: () => import('./gatherInboundViewDetail.vue'), params: { gatherinbound: {} } },
  toBatterySurplus: { page: () => import('./gatherInboundSurplus.vue') },
})

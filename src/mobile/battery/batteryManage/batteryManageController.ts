import { screens } from '../../../shell/router'

const editor = { page: () => import('./createBatch.vue'), params: { id: null, type: null } }

/**
 * The first screens of an outlet, on a server family of their own. The app doesn't load them:
 * whoever declares them has them in place of the present ones.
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

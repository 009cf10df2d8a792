import { screens } from '../../../shell/router'

/** Each screen passes on `role`, that of the manifest list from which the user came: it determines the ledger to pick from and the user's home. */
export default screens({
  tranout: { page: () => import('./tranout.vue'), params: { tranmanifest: null, wasteList: null, role: null } },
  InboundList: { page: () => import('./InboundList.vue'), params: { waste: null, role: null } },
  tranOutAddWaste: { page: () => import('./tranOutAddWaste.vue'), params: { tranmanifest: null, role: null } },
  addWasteInfo: { page: () => import('./addWasteInfo.vue'), params: { waste: null, tranmanifest: null, role: null } },
})

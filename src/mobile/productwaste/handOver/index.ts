import { screens } from '../../../shell/router'

/** The list role in which the user acts travels along: it tells which ledger is offered, and where his home is. */
export default screens({
  tranout: { page: () => import('./tranout.vue'), params: { tranmanifest: null, wasteList: null, role: null } },
  InboundList: { page: () => import('./InboundList.vue'), params: { waste: null, role: null } },
  tranOutAddWaste: { page: () => import('./tranOutAddWaste.vue'), params: { tranmanifest: null, role: null } },
  addWasteInfo: { page: () => import('./addWasteInfo.vue'), params: { waste: null, tranmanifest: null, role: null } },
})

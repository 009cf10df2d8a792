import { screens } from '../../shell/router'

/** Cross-province requests, which many names call "tranplan": a producer asks to transfer waste of a plan to another province, and both provinces review that. */
export default screens({
  businessApplication: { page: () => import('./application/businessApplication.vue'), params: { id: null, type: null } },
  sqWastelist: { page: () => import('./application/sqWastelist.vue'), params: { manageplan: null } },
  businessApplicationAdd: { page: () => import('./application/businessApplicationAdd.vue'), params: { id: null, type: null, manageplan: null, waste: [] } },

  tranplanFirstPage: { page: () => import('./tranplanFirstPage.vue'), params: { id: null, type: null } },
  tranplan: { page: () => import('./tranplan.vue'), params: { planStatus: null } },
  toTranplanDetail: { page: () => import('./toTranplanDetail.vue'), params: { pkId: null } },

  toTranplanCheck: { page: () => import('./review/toTranplanCheck.vue'), params: { pkId: null, planNo: null, resPlanNo: null } },
  toTranlanReply: { page: () => import('./review/toTranlanReply.vue'), params: { pkId: null, resPlanNo: null } },
  tranplanInfoConfirm: { page: () => import('./review/tranplanInfoConfirm.vue'), params: { pkId: null, resPlanNo: null } },
})

import { screens } from '../../../../shell/router'

/** Producers' declarations, as morvek reviews them. For `wasteReportDetail` and `wasteReportChange`, `waste` is the whole declaration. */
export default screens({
  wasteReportAudit: { page: () => import('./tBasWasteReportManage.vue') },
  wasteReportDetail: { page: () => import('./wasteReportDetail.vue'), params: { waste: null } },
  wasteReportInfo: { page: () => import('./wasteReportInfo.vue'), params: { fwxx: null, query: null } },
  wasteReportChange: { page: () => import('./wasteReportChange.vue'), params: { waste: null } },
})

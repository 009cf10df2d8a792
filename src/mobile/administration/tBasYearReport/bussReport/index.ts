import { screens } from '../../../../shell/router'

/** Operators' monthly and yearly reports, as morvek reviews them. For `monthReportDetail` and `yearReportDetail`, `waste` is the whole report. */
export default screens({
  bussReportSel: { page: () => import('./bussReportSel.vue') },

  monthReportManage: { page: () => import('./tBasBussMonthReportList.vue') },
  monthReportDetail: { page: () => import('./monthReportDetail.vue'), params: { waste: null } },
  monthReportWaste: { page: () => import('./monthReportWaste.vue'), params: { waste: null, query: null } },

  yearReportManage: { page: () => import('./tBasBussYearReportList.vue') },
  yearReportDetail: { page: () => import('./yearReportDetail.vue'), params: { waste: null, type: null } },
  bussReportFirst: { page: () => import('./bussReportFirst.vue'), params: { waste: null, query: null } },
  bussReportSecond: { page: () => import('./bussReportSecond.vue'), params: { waste: null, query: null } },
  checkBussReport: { page: () => import('../checkBussReport.vue'), params: { query: null, screen: 'checkBussReport', list: 'yearReportManage' } },
})

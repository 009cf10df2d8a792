import { screens } from '../../../shell/router'

/** For collection points, which hand over used batteries. */
export default screens({
  gatherUnitFristPage: { page: () => import('./gatherUnitFristPage.vue') },
  gatherPersonInfo: { page: () => import('./gatherPersonInfo.vue') },

  gatherReportList: { page: () => import('./gatherReportList.vue') },
  gatherFillInReport: { page: () => import('./gatherFillInReport.vue'), params: { zyjhbh: '' } },
  gatherReportInformationPage: { page: () => import('./gatherReportInformationPage.vue'), params: { zyjhbh: '', id: '' } },

  gatherStatisticsReportList: { page: () => import('./gatherStatisticsReportList.vue') },
  gatherStatisticsReportInformationPage: { page: () => import('./gatherStatisticsReportInformationPage.vue'), params: { zyldbh: '' } },
})

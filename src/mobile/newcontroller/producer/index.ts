import { screens } from '../../../shell/router'

export default screens({
  productionWaste: { page: () => import('./productionWaste.vue') },
  productionPersonInfo: { page: () => import('./productionPersonInfo.vue') },

  reportList: { page: () => import('./reportList.vue') },
  fillInReport: { page: () => import('./fillInReport.vue'), params: { zyjhbh: '' } },
  reportInformationPage: { page: () => import('./reportInformationPage.vue'), params: { zyjhbh: '', id: '', out: '' }, keepMounted: true },
  accountInboundPage: { page: () => import('./accountInboundPage.vue'), params: { cfqyid: '', wastename: '', wastecode: '', out: '' } },

  statisticsReportList: { page: () => import('./statisticsReportList.vue') },
  statisticsReportInformationPage: { page: () => import('./statisticsReportInformationPage.vue'), params: { zyldbh: '' } },
})

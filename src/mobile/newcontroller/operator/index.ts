import { screens } from '../../../shell/router'

export default screens({
  management: { page: () => import('./management.vue') },
  managementPersoninfo: { page: () => import('./managementPersoninfo.vue') },

  jymkReportList: { page: () => import('./jymkReportList.vue') },
  jymkReportInformationPage: { page: () => import('./jymkReportInformationPage.vue'), params: { zyldbh: '' } },

  jymkCoupletStatisticsList: { page: () => import('./jymkCoupletStatisticsList.vue') },
  jymkCoupletReportInformationPage: { page: () => import('./jymkCoupletReportInformationPage.vue'), params: { zyldbh: '' } },
  transportReportList: { page: () => import('./transportReportList.vue') },
  transportMonitoringMap: { page: () => import('./transportMonitoringMap.vue'), params: { zyldbh: '' } },
})

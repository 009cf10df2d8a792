import { screens } from '../../../shell/router'

export default screens({
  newDriver: { page: () => import('./newDriver.vue') },
  driverPersonInfo: { page: () => import('./driverPersonInfo.vue') },

  tranUnitInfo: { page: () => import('./tranUnitInfo.vue') },
  transPaperList: { page: () => import('./transPaperList.vue'), params: { enterid: '' } },
  paperDispatchInformation: { page: () => import('./paperDispatchInformation.vue'), params: { enterid: '', zyldbh: '' } },

  driverManifestList: { page: () => import('./driverManifestList.vue') },
  routeViewPaperInfo: { page: () => import('./routeViewPaperInfo.vue') },
  paperDetailInfo: { page: () => import('./paperDetailInfo.vue'), params: { zyldbh: '' } },

  // The older home, of drivers who work for one unit.
  driverRole: { page: () => import('./driverRole.vue'), keepMounted: true },
  driverRolePersonInfo: { page: () => import('./driverRolePersonInfo.vue') },
  sceneReport: { page: () => import('./sceneReport.vue') },
  sceneReportInformation: { page: () => import('./sceneReportInformation.vue'), params: { zyldbh: '' } },
  driverReportInformationPage: { page: () => import('./driverReportInformationPage.vue'), params: { zyldbh: '' } },
  /** Nothing leads there, and the server keeps no journeys yet. */
  cumulativeJourney: { page: () => import('./cumulativeJourney.vue') },
})

import { screens } from '../../../shell/router'

/** The older home, of drivers who work for one unit. */
export default screens({
  driverRole: { page: () => import('./driverRole.vue'), held: true },
  driverRolePersonInfo: { page: () => import('./driverRolePersonInfo.vue') },
  sceneReport: { page: () => import('./sceneReport.vue') },
  sceneReportInformation: { page: () => import('./sceneReportInformation.vue'), params: { zyldbh: '' } },
  driverReportInformationPage: { page: () => import('./driverReportInformationPage.vue'), params: { zyldbh: '' } },
  /** Nothing leads there, and the server keeps no journeys yet. */
  cumulativeJourney: { page: () => import('./cumulativeJourney.vue') },
})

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
})

import { screens } from '../../../shell/router'

/** The problems that assessments found, followed up until they are rectified. */
export default screens({
  businessStandProblemModel: { page: () => import('./businessStandProblemModel.vue') },
  toStandProblem: { page: () => import('./toStandProblem.vue') },
  problemInfoList: { page: () => import('./problemInfoList.vue'), params: { data: null } },
  problemDetail: { page: () => import('./problemDetail.vue'), params: { data: null, info: null } },
  problemView: { page: () => import('./problemView.vue'), params: { data: null, info: null } },
})

import { screens } from '../../../shell/router'

/** What assessments found wrong, until it is mended. */
export default screens({
  businessStandProblemModel: { page: () => import('./businessStandProblemModel.vue') },
  toStandProblem: { page: () => import('./toStandProblem.vue') },
  problemInfoList: { page: () => import('./problemInfoList.vue'), params: { data: null } },
  problemDetail: { page: () => import('./problemDetail.vue'), params: { data: null, info: null } },
  problemView: { page: () => import('./problemView.vue'), params: { data: null, info: null } },
})

import { screens } from '../../../shell/router'

/** The problems that the campaign found, followed up until they are rectified. */
export default screens({
  businessProblemModel: { page: () => import('./businessProblemModel.vue') },
  businessProblemEstimate: { page: () => import('./businessProblemEstimate.vue') },
  businessProblemInfo: { page: () => import('./businessProblemInfo.vue'), params: { data: null } },
  businessProblemDetail: { page: () => import('./businessProblemDetail.vue'), params: { data: null, info: null } },
  businessProblemView: { page: () => import('./businessProblemView.vue'), params: { data: null, info: null } },
  businessWarningModel: { page: () => import('./businessWarningModel.vue') },
  businessWarningEstimate: { page: () => import('./businessWarningEstimate.vue') },
})

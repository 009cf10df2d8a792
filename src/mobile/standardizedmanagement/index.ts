import { screens } from '../../shell/router'

/** Assessments of enterprises against the standard for hazardous waste: by themselves, and by authorities on site. */
export default screens({
  selectAssessment: { page: () => import('./assessment/selectAssessment.vue') },
  viewInfo: { page: () => import('./assessment/viewInfo.vue'), params: { enterId: null, itemType: null, tabSelectId: null } },

  enterInfo: { page: () => import('./assessment/enterInfo.vue'), params: { enter: null } },
  enterSelect: { page: () => import('./assessment/enterSelect.vue') },
  superiorInfoItem: { page: () => import('./assessment/superiorInfoItem.vue') },
  checkerInfo: { page: () => import('./assessment/checkerInfo.vue') },
  checkResult: { page: () => import('./assessment/checkResult.vue') },

  selfInfoItem: { page: () => import('./evaluation/selfInfoItem.vue'), params: { selfId: null, itemType: null, totalscore: '' } },
})

import { screens } from '../../shell/router'

/** The yearly assessment of enterprises and authorities. */
export default screens({
  specificationIndex: { page: () => import('./index.vue') },
  specificationIndex37: { page: () => import('./index.vue') },
  businessFirstEstimate: { page: () => import('./businessEstimateFirstModel.vue') },
  businessEstimate: { page: () => import('./businessEstimate.vue') },
  businessEstimateAdd: { page: () => import('./businessEstimateAdd.vue'), params: { businessInfo: {} } },
  businessEstimateDetail: { page: () => import('./businessEstimateDetail.vue'), params: { item: {} } },
  businessEstimateStand: { page: () => import('./businessEstimateStand.vue'), params: { data: null } },
  businessEstimateEdit: { page: () => import('./businessEstimateEdit.vue'), params: { data: null, returnPage: null } },
  bussinessEstimateStandInfo: { page: () => import('./bussinessEstimateStandInfo.vue'), params: { data: null } },
  bussinessApplyStandInfo: { page: () => import('./bussinessApplyStandInfo.vue'), params: { data: null } },
  departmentEstimate: { page: () => import('./departmentEstimate/index.vue') },
  departmentEstimateAdd: { page: () => import('./departmentEstimate/add.vue'), params: { id: null, operate: 'addSelf' } },
  departmentEstimateEdit: { page: () => import('./departmentEstimate/edit.vue'), params: { id: null, operate: '', data: {} } },
  departmentEstimateDetail: { page: () => import('./departmentEstimate/detail.vue'), params: { data: {} } },
  businessEstimateStandDetail: { page: () => import('./businessEstimateStandDetail.vue'), params: { data: {} } },
  applyRemindIndex: { page: () => import('./applyRemindIndex.vue') },
  businessWarningStand: { page: () => import('./businessWarningStand.vue') },
  enterpriseIndex: { page: () => import('./enterpriseInfo/index.vue') },
  enterpriseDetail: { page: () => import('./enterpriseInfo/enterDetail.vue'), params: { data: {} } },
  taskPushIndex: { page: () => import('./taskPush/index.vue'), params: { id: null, operate: null } },
})

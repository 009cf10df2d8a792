import { screens } from '../../shell/router'

/** The campaign in which inspectors screen enterprises that use or dispose of their hazardous waste themselves. */
export default screens({
  specialMeasuresIndex: { page: () => import('./index.vue') },
  businessEstimateModel: { page: () => import('./businessEstimateModel.vue') },
  businessEstimateMeasures: { page: () => import('./businessEstimate.vue') },
  businessMeasureView: { page: () => import('./businessEstimateView.vue'), params: { businessInfo: null }, keepMounted: true },
  businessMeasureFirst: { page: () => import('./businessEstimateFirst.vue'), params: { businessInfo: null } },
  businessMeasureAdd: { page: () => import('./businessEstimateAdd.vue'), params: { businessInfo: null } },
  businessMeasureEditFirst: { page: () => import('./businessEstimateEditFirst.vue'), params: { businessInfo: null }, keepMounted: true },
  businessMeasureEdit: { page: () => import('./businessEstimateEdit.vue'), params: { businessInfo: null } },
  businessEstimateList: { page: () => import('./businessDetaiList.vue'), params: { businessInfo: null, dwmc: null } },
  businessEstimateDisposal: { page: () => import('./businessEstimateDisposal.vue'), params: { measureInfo: null, dwmc: '', info: null, data: null } },
  businessEstimateDisposalView: { page: () => import('./businessEstimateDisposalView.vue'), params: { measureInfo: null, dwmc: '', data: null } },
})

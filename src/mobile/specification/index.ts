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
})

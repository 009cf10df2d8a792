import { screens } from '../../shell/router'

/** The campaign on enterprises that use or dispose of their hazardous waste themselves. */
export default screens({
  specialMeasuresIndex: { page: () => import('./index.vue') },
  businessEstimateModel: { page: () => import('./businessEstimateModel.vue') },
})

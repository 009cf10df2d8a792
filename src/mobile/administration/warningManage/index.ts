import { screens } from '../../../shell/router'

const warnings = () => import('./warningList.vue')
const warning = { data: {}, type: '' }

export default screens({
  warningSel: { page: () => import('./warnTypeSel.vue') },

  produceWarning: { page: warnings, params: { type: '1' } },
  noProduce: { page: warnings, params: { type: '2' } },
  storageWarning: { page: warnings, params: { type: '10' } },
  wasteSelfuseWarn: { page: warnings, params: { type: '12' } },
  storageTimeWarn: { page: warnings, params: { type: '11' } },
  tranTimeWarn: { page: warnings, params: { type: '15' } },
  tranKszyWarn: { page: warnings, params: { type: '21' } },
  tranInKszyWarn: { page: warnings, params: { type: '20' } },
  bussTranManifestWarn: { page: warnings, params: { type: '7' } },
  bussDisposalWarn: { page: warnings, params: { type: '5' } },
  bussCerbaseWarn: { page: warnings, params: { type: '22' } },
  bussStorageWarn: { page: warnings, params: { type: '23' } },

  warningView: { page: () => import('./tab/toView.vue'), params: warning },
  warningDeal: { page: () => import('./tab/toDeal.vue'), params: warning },
})

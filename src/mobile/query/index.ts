import { screens } from '../../shell/router'

const page = () => import('./QueryTable.vue')

/** Yearly figures by area, for the national edition. */
export default screens({
  queryList: { page: () => import('./queryList.vue') },
  cfInfoQueryList: { page, params: { query: 'cfInfoQueryList' } },
  manifestInfoQueryList: { page, params: { query: 'manifestInfoQueryList' } },
  jyUtilizeInfoQueryList: { page, params: { query: 'jyUtilizeInfoQueryList' } },
  /** The same table under another name; no tile opens it. */
  jyWasteInfoQueryList: { page, params: { query: 'jyUtilizeInfoQueryList' } },
})

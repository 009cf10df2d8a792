export interface Query {
  title: string
  path: string
  /** The year selected at first, counted back from the current one. */
  yearsAgo: number
  /** The filters, besides the year, the area and the waste code. */
  filters: ('industry' | 'czlyfs' | 'wasteType')[]
  columns: Record<string, string>
}

/** The tables of yearly figures. */
export const queries: Record<string, Query> = {
  cfInfoQueryList: {
    title: '产生源信息查询',
    path: '/analysisSummaryController/queryCfInfoList',
    yearsAgo: 1,
    filters: ['industry'],
    columns: { '地区': 'areaName', '产生量（万吨）': 'yieldNum', '企业数': 'enterNum', '自建设施\u200B企业数': 'disNum', '自建设施能力（吨/年）': 'scaleNum' },
  },
  manifestInfoQueryList: {
    title: '转移信息查询',
    path: '/analysisSummaryController/queryManifestInfoList',
    yearsAgo: 0,
    filters: ['wasteType'],
    columns: { '地区': 'mc', '移入量（万吨）': 'inNum', '移出量（万吨）': 'outNum' },
  },
  jyUtilizeInfoQueryList: {
    title: '经营单位信息查询',
    path: '/analysisSummaryController/jyUtilizeInfoQuery',
    yearsAgo: 1,
    filters: ['czlyfs', 'wasteType'],
    columns: { '地区': 'areaName', '利用处置方式': 'disposalmethod', '企业数': 'enterNum', '核准规模（吨/年）': 'checkNum', '实际量（吨）': 'num' },
  },
}

/** Fields that hold a name; all others hold figures. */
export const nameFields = ['areaName', 'mc', 'disposalmethod']

/** Groups of methods, offered before the individual ones. */
export const methodKinds = [
  { code: 'D', value: '处置' },
  { code: 'U', value: '利用' },
  { code: 'S', value: '收集' },
]

import { $shttp } from '../shared/http'
import { userParm } from '../shared/session'

/** The unit's manifests and plans, counted. */
export interface Counters {
  dbld: string
  ldcx: string
  wcld: string
  ycsg: string
  zyjkQuery: string
  planQuery: string
  singlelist: string
}

export async function fetchCounters(queryName = '') {
  return (await $shttp.post<{ data: Counters | null }>('/index/liandanQuery', { qybh: userParm().qybh, queryName })).data
}

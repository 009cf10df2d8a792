import type { Facts } from '../../../ui/card/facts'
import { $shttp } from '../shared/http'
import { userParm } from '../shared/session'

export interface Driver {
  sjxm: string
  lxdh: string
  dwmc: string
  jszh: string
  cph: string
}

export const driverFacts: Facts<Driver> = [
  ['姓名', 'sjxm'],
  ['联系电话', 'lxdh'],
  ['运输单位', 'dwmc'],
  ['驾驶证号', 'jszh'],
  ['常用车辆', 'cph'],
]

/** The signed-in driver's record, as their unit registered it. */
export async function loadDriver() {
  const { aaData } = await $shttp.post<{ aaData: Driver[] | null }>('/TransportDWdaiqueren/getStarfIndex', { userAccount: userParm().userAccount })
  return aaData?.[0] ?? null
}

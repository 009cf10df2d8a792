import type { Facts } from '../../../ui/card/facts'
import { $shttp } from './http'
import { userParm } from './session'

export interface Unit {
  dwmc: string
  qybh: string
  szqy: string
  dwdz: string
  lxr: string
  lxdh: string
}

export const unitFacts: Facts<Unit> = [
  ['单位名称', 'dwmc'],
  ['单位编号', 'qybh'],
  ['所在区域', 'szqy'],
  ['单位地址', 'dwdz'],
  ['联系人', 'lxr'],
  ['联系电话', 'lxdh'],
]

/** Returns a function that loads the signed-in user's unit; each role has its own path. */
export const unitLoader = (path: string) => async () => (await $shttp.post<{ data: Unit | null }>(path, { userid: userParm().userid })).data

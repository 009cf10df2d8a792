import type { TransportUnit } from '../../records/plan'
import type { Page } from '../list/pagedList'
import { $webhttp } from '../../shell/http'

/** The transport units that may carry the waste of a plan: those that it names or, if there are none, those under contract. */
export async function transportUnitsOf(planNo: string): Promise<TransportUnit[]> {
  const named = await $webhttp.post<Page<TransportUnit> | null>('/tManageTranplanTranunit/newPage/1/40', { planNo })
  const { result } = named?.result?.length ? named : await $webhttp.post<typeof named>('/tBasEnterpriseWorkTrans/queryWorkTrans/1/40') ?? {}
  return result ?? []
}

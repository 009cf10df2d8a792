import type { TransportUnit } from '../../records/plan'
import { $webhttp } from '../../shell/http'

/** Who may carry the waste of a plan: the units that it names; where it names none, those under contract. */
export async function transportUnitsOf(planNo: string): Promise<TransportUnit[]> {
  const named = await $webhttp.post('/tManageTranplanTranunit/newPage/1/40', { planNo })
  const { result } = named?.result?.length ? named : await $webhttp.post('/tBasEnterpriseWorkTrans/queryWorkTrans/1/40') ?? {}
  return result ?? []
}

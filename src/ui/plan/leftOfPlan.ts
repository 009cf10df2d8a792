import type { Manifest, WasteLine } from '../../records/manifest'
import type { PlanWaste } from '../../records/plan'
import { wastesOf } from '../../records/plan'
import { $webhttp } from '../../shell/http'

/** What the plan of a manifest still allows of a waste. A plan that no longer names it sets no limit. */
export async function leftOfPlan({ planno, tranManifestType }: Manifest, { wastename, wastecode }: Pick<WasteLine, 'wastename' | 'wastecode'>) {
  const asked = { wasteCode: wastecode, wasteName: wastename, planNo: planno, unit: '3' }
  const page = await $webhttp.post<{ result: PlanWaste[] | null } | null>(`${wastesOf(tranManifestType)}/1/1`, asked)
  return Number(page?.result?.[0]?.surplusNumber ?? Infinity)
}

import type { Manifest, WasteLine } from '../../records/manifest'
import type { PlanWaste } from '../../records/plan'
import type { Page } from '../list/pagedList'
import { is } from '../../records/codes'
import { planWastesPath } from '../../records/plan'
import { $webhttp } from '../../shell/http'

/** What the plan of a manifest still allows of a waste. A plan that no longer names it sets no limit. */
export async function remainingInPlan({ planno: planNo, tranManifestType }: Manifest, { wastename: wasteName, wastecode: wasteCode }: Pick<WasteLine, 'wastename' | 'wastecode'>) {
  const wastesPath = planWastesPath(tranManifestType)
  const waste = is(tranManifestType, 2)
    // For a request to cross the province's border, the server can't filter by waste.
    ? (await loadWastes(`${wastesPath}/1/50`, { planNo, unit: '3', wasteState: '1' })).find(waste => waste.wasteName === wasteName && waste.wasteCode === wasteCode)
    : (await loadWastes(`${wastesPath}/1/1`, { planNo, unit: '3', wasteName, wasteCode }))[0]
  return Number(waste?.surplusNumber ?? Infinity)
}

async function loadWastes(path: string, filter: object) {
  return (await $webhttp.post<Page<PlanWaste> | null>(path, filter))?.result ?? []
}

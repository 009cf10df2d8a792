import type { Page } from '../../ui/list/pagedList'
import { $webhttp } from '../../shell/http'

/** Where a waste is produced. */
export interface ProductionFacility {
  facilityName: string
  facilityNo: string
}

/** Where an enterprise utilises or disposes of waste itself. */
export interface DisposalFacility {
  id: string
  facilityName: string
  facilityNo: string
  /** Its method, a code of the table `czlyfs`. */
  facilityType: string
}

export async function productionFacilitiesOf(wasteId?: string): Promise<ProductionFacility[]> {
  return await $webhttp.post('/tManageProduction/getFacilityInfo', { wasteId }) ?? []
}

/** The first page is 1 for waste from storage, and 0 for waste that is cleared as it arises. */
export async function disposalFacilities(firstPage: 0 | 1): Promise<DisposalFacility[]> {
  return (await $webhttp.post<Page<DisposalFacility> | null>(`/commonwin/pageManageSelfmeasure/${firstPage}/100`))?.result ?? []
}

import { $webhttp } from '../../shell/http'

/** Where a waste arises. */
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

export async function disposalFacilities(): Promise<DisposalFacility[]> {
  return (await $webhttp.post('/commonwin/pageManageSelfmeasure/0/100'))?.result ?? []
}

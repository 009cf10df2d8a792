import type { Manifest, WasteLine } from '../../records/manifest'
import type { PlanWaste, TransferPlan, TransportUnit } from '../../records/plan'
import { firstFailure } from '../../records/checks'
import { is } from '../../records/codes'
import { changeYearValue, today } from '../../records/dates'
import { newManifest } from '../../records/fillIn'
import { lineFields, transportFields } from '../../records/plan'
import { isQuantity, isWhole } from '../../records/quantities'

/** A waste of the plan with the fields that the user fills in. */
export type FilledWaste = PlanWaste & WasteLine

/** A waste of the enterprise's management plan. */
export type ManagedWaste = Pick<PlanWaste, 'wasteName' | 'wasteCode' | 'dangerousChar' | 'physical'>

/** A plan can be used from its start date until its quantity is used up, even after its end date. */
export function isFillable({ surplus, planBeginTime }: Pick<TransferPlan, 'surplus' | 'planBeginTime'>) {
  const isUsedUp = surplus !== null && surplus !== undefined && Number(surplus) === 0
  return !isUsedUp && changeYearValue(planBeginTime) <= today()
}

/** Hazard characteristics and physical state come from the management plan if it lists the waste, even if they are missing there. */
export function filledWaste(waste: PlanWaste, managedWastes: ManagedWaste[]): FilledWaste {
  const managedWaste = managedWastes.find(({ wasteName, wasteCode }) => wasteName === waste.wasteName && wasteCode === waste.wasteCode)
  const { dangerousChar, physical } = managedWaste ?? waste
  return {
    ...waste,
    ...lineFields({ ...waste, dangerousChar }),
    dangerousChar,
    physical,
    planwasteid: waste.id,
    outnum: '',
    containertype: '',
    packagenumber: '',
    wasteChildren: [],
  }
}

export function problemOf({ outnum, dangerouschar, physical, containertype, packagenumber, unit }: WasteLine) {
  return firstFailure([
    [!Number(outnum), '请填写出库量'],
    [!dangerouschar, '请选择危险特性'],
    [!physical, '请选择物理性状'],
    [!containertype, '请选择包装类型'],
    [!packagenumber, '请填写包装数量'],
    [!isQuantity(outnum) || (is(unit, 2) && !isWhole(outnum)), '请输入正确的出库量'],
    [!isWhole(packagenumber), '请输入正确的包装数量'],
  ])
}

export function manifestOf(plan: TransferPlan, carrier: TransportUnit, wasteList: FilledWaste[]): Partial<Manifest> {
  return { ...newManifest(plan, '6'), resPlanNo: undefined, ...transportFields(carrier), isGreen: carrier.isConduit ?? '', wasteList }
}

import type { Code } from './codes'
import type { Manifest, WasteLine } from './manifest'
import { is } from './codes'

/** What a producer may hand to one operator: the servers' `tManageTranplan`. An approved cross-province request is used in the same way. */
export interface TransferPlan {
  planNo: string
  /** National number; of a request, its own number. */
  resPlanNo?: string
  /** "1" in the province, "2" across provinces. */
  tranType: Code
  /** What is left of all its wastes. */
  surplus?: Code | null
  /** Absent until the producer's management plan is reported. */
  managerplanId?: string | null
  manageId?: string

  enterId: string
  unitName: string
  unitAddress: string
  provinceCode: string
  cityCode: string
  countyCode: string
  linkMan: string
  linkManPhone: string
  emergencyCall: string
  planBeginTime: string
  planEndTime: string

  manageEnterId: string
  manageUnitName: string
  manageBusilicense: string
  manageUnitAddress: string
  manageProvinceCode: string
  manageCityCode: string
  manageCountyCode: string
  manageLinkMan: string
  manageLinkManPhone: string
}

/** One waste of a plan or request. */
export interface PlanWaste {
  id?: string
  pkId?: string
  /** Id of the waste in the enterprise's own list. */
  wasteId?: string
  planNo: string
  wasteName: string
  wasteCode: string
  wasteType: string
  waste: string
  physical?: string
  dangerousChar: string
  disposalMethod: string
  /** "2" barrels, else tonnes. */
  unit: Code
  /** What the plan still allows. */
  surplusNumber: Code
}

/** Whether manifests have used up all that the plan allows of a waste. */
export const isUsedUp = ({ surplusNumber }: Pick<PlanWaste, 'surplusNumber'>) => (surplusNumber ?? '') !== '' && Number(surplusNumber) <= 0

/** A transport unit that a plan names or that the producer has a contract with. */
export interface TransportUnit {
  tranEnterId: string
  tranUnitName: string
  tranProvinceCode: string
  tranCityCode: string
  tranCountyCode: string
  tranUnitAddress: string
  tranLinkMan: string
  tranLinkManPhone: string
  transQualification: string
  /** The transport mode, where the plan fixes it. */
  isConduit?: Code | null
}

export const isAcrossProvinces = ({ tranType }: TransferPlan) => is(tranType, 2)

/** The path that lists the wastes of a plan or request, by the type of the plan or of a manifest that was filled from it. */
export const planWastesPath = (type?: Code) => is(type, 2) ? '/tBasManageDiscussWaste' : '/tManageTranplanWaste'

/** Producer and operator of a manifest, from its plan. */
export function planFields(plan: TransferPlan) {
  return {
    planno: plan.planNo,
    resPlanNo: plan.resPlanNo,
    manageId: plan.manageId,
    enterid: plan.enterId,
    cunitname: plan.unitName,
    unitAddress: plan.unitAddress,
    cunitAddress: plan.unitAddress,
    provincecode: plan.provinceCode,
    citycode: plan.cityCode,
    countrycode: plan.countyCode,
    clinkman: plan.linkMan,
    clinkmantel: plan.linkManPhone,
    urgenttel: plan.emergencyCall,
    planStartTime: plan.planBeginTime,
    planEndTime: plan.planEndTime,
    jenterid: plan.manageEnterId,
    buslicense: plan.manageBusilicense,
    junitname: plan.manageUnitName,
    jprovincecode: plan.manageProvinceCode,
    jcitycode: plan.manageCityCode,
    jcountrycode: plan.manageCountyCode,
    munitaddress: plan.manageUnitAddress,
    jlinkman: plan.manageLinkMan,
    jlinkmantel: plan.manageLinkManPhone,
  } satisfies Partial<Manifest>
}

/** The transport unit of a manifest. */
export function transportFields(unit: TransportUnit) {
  return {
    yenterid: unit.tranEnterId,
    yunitname: unit.tranUnitName,
    yprovincecode: unit.tranProvinceCode,
    ycitycode: unit.tranCityCode,
    ycountrycode: unit.tranCountyCode,
    yunitAddress: unit.tranUnitAddress,
    ylinkman: unit.tranLinkMan,
    ylinkmantel: unit.tranLinkManPhone,
    ylicense: unit.transQualification,
  } satisfies Partial<Manifest>
}

/** A line of a manifest, from the waste of the plan that it draws on. */
export function lineFields(waste: PlanWaste) {
  return {
    zyjhbh: waste.planNo,
    wastename: waste.wasteName,
    wastecode: waste.wasteCode,
    wastetype: waste.wasteType,
    disposal: waste.disposalMethod,
    dangerouschar: waste.dangerousChar,
  } satisfies Partial<WasteLine>
}

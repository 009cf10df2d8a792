import type { Waste } from '../../../records/waste'
import type { DisposalFacility } from '../facilities'
import { firstFailure } from '../../../records/checks'
import { is } from '../../../records/codes'
import { now } from '../../../records/dates'
import { isQuantity, isWhole } from '../../../records/quantities'

/** The form's initial values: a waste, with its usual facility and handlers if the server knows them, and ledger records if some were already picked. */
export interface DisposalStart extends Partial<Waste> {
  derectory?: string
  linkman?: string
  transportPerson?: string
  outPerson?: string
  produceIds?: string[]
  outNum?: string | number
}

export type Disposal = ReturnType<typeof newDisposal>

/** A saved self-disposal of waste that was cleared as it arose: the servers' `basProduceOutbound`. */
export interface SavedDisposal extends ReturnType<typeof recordOf> {
  wastename: string
  wastecode: string
  physical: string
  outboundnum: string
  unit: string
}

export function newDisposal(start: DisposalStart) {
  const isPicked = !!start.produceIds?.length && Number(start.outNum) > 0
  return {
    wastename: start.wasteName ?? '',
    wastecode: start.wasteCode ?? '',
    wastetype: start.wasteType ?? '',
    unit: start.unit,
    inTimeEnd: now(),
    /** The facility's name; the next two fields both hold its method. */
    derectory: start.derectory ?? '',
    dealWay: '',
    disposalNo: '',
    linkman: start.linkman ?? '',
    transportPerson: start.transportPerson ?? '',
    outPerson: start.outPerson ?? '',
    produceIds: isPicked ? start.produceIds! : [],
    outNum: isPicked ? start.outNum! : '',
  }
}

export const facilityFields = ({ facilityName, facilityType }: DisposalFacility) => ({ derectory: facilityName, dealWay: facilityType, disposalNo: facilityType })

/** Why a self-disposal can't be saved: the first check that fails. */
export function problemOf({ derectory, dealWay, outNum, linkman, unit, transportPerson, outPerson }: Disposal) {
  return firstFailure([
    [!derectory, '请选择自行利用处置设施'],
    [!dealWay, '请选择利用处置方式'],
    [!Number(outNum), '请填写自行利用处置量'],
    [!linkman, '请填写利用/处置经办人'],
    [!isQuantity(outNum), '请输入正确的出库量'],
    [is(unit, 2) && !isWhole(outNum), '单位为桶,请输入整数!'],
    [!transportPerson, '请填写运送部门经办人'],
    [!outPerson, '请填写出库部门经办人'],
  ])
}

/** The record to send. */
export function recordOf({ inTimeEnd, derectory, disposalNo, transportPerson, outPerson, linkman, dealWay, produceIds }: Disposal) {
  return { outEndTime: inTimeEnd, derectory, disposalNo, transportPerson, outPerson, disposePerson: linkman, dealWay, produceIds }
}

import type { WasteLine } from '../../../records/manifest'
import type { PlanWaste, TransportUnit } from '../../../records/plan'
import { reactive } from 'vue'
import { firstFailure } from '../../../records/checks'
import { is } from '../../../records/codes'
import { lineFields, transportFields } from '../../../records/plan'
import { isQuantity, isWhole } from '../../../records/quantities'

/** A manifest before it is filed. It still contains the waste as the plan describes it. */
export interface UnfiledManifest {
  planno?: string
  wasteList: PlanWaste[]
}

/** How the waste is transported: by road or pipeline, and via which places. */
export interface TransportDetails {
  isConduit: string
  others: string
}

export function transportProblem({ isConduit, others }: TransportDetails) {
  return firstFailure([
    [!others.trim(), '请输入运输经由地！'],
    [!isConduit, '请输入运输方式！'],
  ])
}

/** Only other kinds of manifests use these fields, but the server expects them here too. */
const unusedFields = ['manageTranUnitId', 'isGreen', 'tranUnitName', 'tranUnitAddress', 'tranLinkMan', 'tranLinkManPhone', 'tranProvinceCode', 'tranCityCode', 'tranCountyCode']

export function transportUnitFields(unit: TransportUnit, details: TransportDetails) {
  return { ...transportFields(unit), ...details, others: details.others.trim(), ...Object.fromEntries(unusedFields.map(field => [field, ''])) }
}

export function newLine(waste: PlanWaste): WasteLine {
  return {
    ...lineFields(waste),
    planwasteid: waste.id,
    waste: waste.waste,
    physical: waste.physical,
    dangerousecharList: [waste.dangerousChar],
    surplusNumber: waste.surplusNumber,
    unit: is(waste.unit, 2) ? '2' : '3',
    containertype: '',
    packagenumber: '',
    outnum: '',
    wasteChildren: [],
    facilityNo: '',
    producePerson: '',
    facilityNames: '',
    containerNo: '',
  }
}

const linesByWaste = new WeakMap<PlanWaste, WasteLine>()

/** The line for a chosen waste. It keeps the user's input when they go back to choose another transport unit. */
export function lineOf(waste: PlanWaste) {
  const line = linesByWaste.get(waste) ?? reactive(newLine(waste))
  linesByWaste.set(waste, line)
  return line
}

/** Why the manifest can't be filed: the first check that fails. */
export function problemOf({ planwasteid, outnum, surplusNumber, packagenumber, containertype, unit }: WasteLine) {
  return firstFailure([
    [!planwasteid, '请选择出库的废物'],
    [!outnum || Number(outnum) === 0, '请选择转移量'],
    [Number(outnum) > Number(surplusNumber), '出库量大于剩余量'],
    [!packagenumber || Number(packagenumber) === 0, '请填写包装数量'],
    [!containertype, '请选择包装类型'],
    [!isQuantity(outnum), '请输入正确的出库量'],
    [is(unit, 2) && !isWhole(outnum), '单位为桶,请输入整数!'],
    [!isWhole(packagenumber), '请输入正确的包装数量'],
  ])
}

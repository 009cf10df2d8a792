import type { PlanRow } from '../versions'

export interface Product {
  productName: string
  /** "1" final product, else intermediate. */
  productType: string
  productThisNum: string
  unit: string
  /** Raw and auxiliary materials. */
  children?: PlanRow[]
}

/** Where an enterprise under key supervision produces. */
export interface ProductionLine {
  equipmentId: string
  /** With its code. */
  equipmentName: string
  facilityNo: string
  facilityAbility: string
  facilityUnit: string
  productunitsName: string
  processName: string
  productName: string
  materialList?: Product[]
}

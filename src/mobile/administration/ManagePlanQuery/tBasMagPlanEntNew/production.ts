import type { PlanRow } from '../planData'

export interface Product {
  productName: string
  /** "1" final product, else intermediate. */
  productType: string
  productThisNum: string
  unit: string
  /** Raw and auxiliary materials. */
  children?: PlanRow[]
}

/** A production line of an enterprise under key supervision. */
export interface ProductionLine {
  equipmentId: string
  /** Includes the code. */
  equipmentName: string
  facilityNo: string
  facilityAbility: string
  facilityUnit: string
  productunitsName: string
  processName: string
  productName: string
  /** The products, each with its materials. */
  materialList?: Product[]
}

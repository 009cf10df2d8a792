import type { Manifest } from './manifest'

/** A remote warehouse, away from its operator's plant. */
export interface Warehouse {
  pkId: string
  warehouseName: string
  warehouseAddress: string
  warehouseCounty: string
  warehouseLinkman: string
  warehouseLinkmanTel: string
}

/** The fields of a manifest for the warehouse that ships the waste. Its contact replaces the producer's. */
export function shippingWarehouseFields(warehouse: Warehouse) {
  return {
    warehouseId: warehouse.pkId,
    warehouseName: warehouse.warehouseName,
    warehouseAddress: warehouse.warehouseAddress,
    warehouseCounty: warehouse.warehouseCounty,
    warehouseLinkman: warehouse.warehouseLinkman,
    warehouseLinkmanTel: warehouse.warehouseLinkmanTel,
    clinkman: warehouse.warehouseLinkman,
    clinkmantel: warehouse.warehouseLinkmanTel,
  } satisfies Partial<Manifest>
}

/** The fields for the warehouse that receives the waste. Its contact replaces the operator's. Without a warehouse, all fields are emptied. */
export function receivingWarehouseFields(warehouse?: Warehouse) {
  const { pkId = '', warehouseName = '', warehouseAddress = '', warehouseLinkman = '', warehouseLinkmanTel = '' } = warehouse ?? {}
  return {
    manageWarehouseId: pkId,
    manageWarehouseName: warehouseName,
    manageWarehouseAddress: warehouseAddress,
    manageWarehouseLinkman: warehouseLinkman,
    manageWarehouseLinkmanTel: warehouseLinkmanTel,
    jlinkman: warehouseLinkman,
    jlinkmantel: warehouseLinkmanTel,
  } satisfies Partial<Manifest>
}

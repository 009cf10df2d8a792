import type { Manifest } from '../../records/manifest'
import type { Warehouse } from '../../records/warehouse'
import { shippingWarehouseFields } from '../../records/warehouse'
import { $webhttp, path } from '../../shell/http'
import { currentUser, hasRole } from '../../shell/session'
import { AppType, isEdition } from '../../shell/settings'

/**
 * Adds the user's remote warehouse to a manifest that they file, because the warehouse's own lists wouldn't show it otherwise.
 * Returns false if the warehouse is needed but unknown.
 */
export async function addOwnWarehouse(manifest: Omit<Partial<Manifest>, 'wasteList'>) {
  if (manifest.warehouseId || !isEdition(AppType.BELMAR) || !hasRole('warehouse'))
    return true
  const warehouse = await $webhttp.get<Warehouse | null>(path`/tBasCerWarehouse/${currentUser().id}`)
  if (warehouse)
    Object.assign(manifest, shippingWarehouseFields(warehouse))
  return !!warehouse
}

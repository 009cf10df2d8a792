import type { Manifest } from '../../records/manifest'
import type { Warehouse } from '../../records/warehouse'
import { shippedFrom } from '../../records/warehouse'
import { $webhttp, path } from '../../shell/http'
import { currentUser, hasRole } from '../../shell/session'
import { AppType, isEdition } from '../../shell/settings'

/**
 * What the keeper of a remote warehouse files bears that warehouse, else it would be missing from the warehouse's own lists.
 * Gives whether the manifest has all that it needs.
 */
export async function addOwnWarehouse(manifest: Omit<Partial<Manifest>, 'wasteList'>) {
  if (manifest.warehouseId || !isEdition(AppType.BELMAR) || !hasRole('warehouse'))
    return true
  const own = await $webhttp.get<Warehouse | null>(path`/tBasCerWarehouse/${currentUser().id}`)
  if (own)
    Object.assign(manifest, shippedFrom(own))
  return !!own
}

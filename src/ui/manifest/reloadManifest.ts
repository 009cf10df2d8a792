import type { Manifest, WasteLine } from '../../records/manifest'
import { $webhttp, path } from '../../shell/http'

/** The current state of a manifest, with its wastes: another vehicle may have been sent since the list was loaded. If the manifest can't be loaded, the row of the list is used. */
export async function reloadManifest(row: Manifest) {
  const [current, wasteList] = await Promise.all([
    $webhttp.get<Manifest | null>(path`/tranManifest/getTranPlan3/${row.id}`, { quiet: true }).catch(() => null),
    $webhttp.post<WasteLine[] | null>('/tBasTranManifwaste/wasteList', { paperno: row.paperno }),
  ])
  return { manifest: { ...row, ...withoutNulls(current) }, wasteList: wasteList ?? [] }
}

/** Leaves out fields that are null, so that they don't overwrite those of the list. */
function withoutNulls(manifest: Manifest | null): Partial<Manifest> {
  return Object.fromEntries(Object.entries(manifest ?? {}).filter(([, value]) => value !== null))
}

import type { Manifest, WasteLine } from '../../records/manifest'
import { $webhttp, path } from '../../shell/http'

/** A manifest as it is now, with its wastes. Since its list came, another vehicle may have been sent; if nobody can tell, the list holds. */
export async function presentState(row: Manifest) {
  const [present, wasteList] = await Promise.all([
    $webhttp.get<Manifest | null>(path`/tranManifest/getTranPlan3/${row.id}`, { quiet: true }).catch(() => null),
    $webhttp.post<WasteLine[] | null>('/tBasTranManifwaste/wasteList', { paperno: row.paperno }),
  ])
  return { manifest: { ...row, ...known(present) }, wasteList: wasteList ?? [] }
}

/** What one request leaves out, the list may still know. */
function known(manifest: Manifest | null): Partial<Manifest> {
  return Object.fromEntries(Object.entries(manifest ?? {}).filter(([, value]) => value !== null))
}

import type { Manifest, WasteLine } from '../../records/manifest'
import { $webhttp, path } from '../../shell/http'

/** A manifest as it is now, with its wastes. Since its list came, another vehicle may have been sent. */
export async function presentState(row: Manifest) {
  const [present, wasteList] = await Promise.all([
    $webhttp.get<Manifest | null>(path`/tranManifest/getTranPlan3/${row.id}`),
    $webhttp.post<WasteLine[] | null>('/tBasTranManifwaste/wasteList', { paperno: row.paperno }),
  ])
  return { manifest: { ...row, ...present }, wasteList: wasteList ?? [] }
}

import type { Code } from '../../records/codes'
import { $apphttp, HandledError } from '../../shell/http'

interface CountFilter {
  /** The role of the manifest list whose rows are counted, or "sj" for a driver's own. */
  role: string
  /** Id of the enterprise, or of the driver's user. */
  query: string
  status?: Code
  dataSource?: Code
  driverid?: string
  tranmanifesttype?: Code
}

/** The number of manifests of a kind, for the counters on the home screens. A reply without a number counts as a failure. */
export async function manifestCount(filter: CountFilter) {
  const count = Number.parseInt(await $apphttp.post('/tranManifest/count', filter))
  if (Number.isNaN(count))
    throw new HandledError('no number')
  return count
}

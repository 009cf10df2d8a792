import type { Code } from '../records/manifest'
import { $apphttp } from '../shell/http'
import { currentUser } from '../shell/session'
import { AppType, isEdition } from '../shell/settings'

interface Counted {
  /** The role of the manifest list whose rows are counted, or "sj" for a driver's own. */
  role: string
  /** Id of the enterprise, or of the driver's user. */
  query: string
  status?: Code
  dataSource?: Code
  driverid?: string
  tranmanifesttype?: Code
}

/** How many manifests there are of a kind: what the counters of the homes show. */
export async function manifestCount(counted: Counted) {
  return Number(await $apphttp.post('/tranManifest/count', counted))
}

/** How many of the driver's transports his phone follows: in one edition only those that leave the province. */
export function trackedTransports() {
  const crossing = isEdition(AppType.DUNMAR) ? { tranmanifesttype: 2 } : {}
  return manifestCount({ role: 'sj', query: currentUser().id, status: 3, ...crossing })
}

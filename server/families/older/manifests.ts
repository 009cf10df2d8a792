import type { Call } from '../../api'
import type { KeptManifest, Party } from '../manifests'
import { refuse } from '../../api'
import { isMedical, manifestNamed, manifests, parties } from '../manifests'

/** The older interface knows manifests of one waste only. */
const isKnown = (manifest: KeptManifest) => manifest.wasteList.length === 1 && !isMedical(manifest)

/** The manifests in which the one who asks has this part. */
export function manifestsOf(call: Call, party: Party) {
  return manifests(call.world).filter(manifest => isKnown(manifest) && parties[party].is(call, manifest))
}

export function manifestOf(call: Call, party: Party, paperno: unknown) {
  const manifest = manifestNamed(call.world, paperno)
  return isKnown(manifest) && parties[party].is(call, manifest) ? manifest : refuse('没有权限查看该联单')
}

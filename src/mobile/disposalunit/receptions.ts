import type { Manifest, WasteLine } from '../../records/manifest'
import { reactive } from 'vue'
import { ownKey } from '../../shell/session'

const receptions = new Map<string, object[]>()

/** What is filled in for a manifest. It waits while its transport is ended and reported, or the operator looks elsewhere. */
export function receptionOf<Line extends object>(manifest: Manifest, given: WasteLine[] | null, begin: (waste: WasteLine) => Line): Line[] {
  const key = ownKey(manifest)
  const wastes = given ?? []
  const isWeighed = wastes.some(({ receivingno }) => receivingno)
  if (isWeighed || receptions.get(key)?.length !== wastes.length)
    receptions.set(key, reactive(wastes.map(begin)))
  return receptions.get(key) as Line[]
}

export const endReception = (manifest: Manifest) => receptions.delete(ownKey(manifest))

import type { Manifest, WasteLine } from '../../records/manifest'
import { reactive } from 'vue'

const receptions = new Map<string, object[]>()

/** What is filled in for a manifest. It waits while its transport is ended and reported, or the operator looks elsewhere. */
export function receptionOf<Line extends object>({ id }: Manifest, given: WasteLine[] | null, begin: (waste: WasteLine) => Line): Line[] {
  const wastes = given ?? []
  const isWeighed = wastes.some(({ receivingno }) => receivingno)
  if (isWeighed || receptions.get(id)?.length !== wastes.length)
    receptions.set(id, reactive(wastes.map(begin)))
  return receptions.get(id) as Line[]
}

export const endReception = ({ id }: Manifest) => receptions.delete(id)

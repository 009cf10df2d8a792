import type { Manifest, WasteLine } from '../../records/manifest'
import { reactive } from 'vue'
import { changeDateValue } from '../../records/dates'
import { ownKey } from '../../shell/session'

const receptions = new Map<string, object[]>()

/** As what the wastes were handed over. Before that it may still change. */
function handedOver(wastes: WasteLine[]) {
  return JSON.stringify(wastes.map(({ pkId, outnum, packagenumber, wasteChildren }) =>
    [pkId, `${outnum}`, `${packagenumber}`, wasteChildren?.map(({ accountId, outNumber }) => `${accountId} ${outNumber}`) ?? []]))
}

/** What is filled in for a manifest. It waits while its transport is ended and reported, or the operator looks elsewhere. */
export function receptionOf<Line extends object>(manifest: Manifest, given: WasteLine[] | null, begin: (waste: WasteLine) => Line): Line[] {
  const key = ownKey(manifest)
  const wastes = given ?? []
  const isWeighed = wastes.some(({ receivingno }) => receivingno)
  const begun = receptions.get(key) as WasteLine[] | undefined
  if (isWeighed || !begun || handedOver(begun) !== handedOver(wastes))
    receptions.set(key, reactive(wastes.map(begin)))
  return receptions.get(key) as Line[]
}

/** When the waste was received, if the operator said so himself. */
const times = new Map<string, string>()

/** What he said before the transport ended no longer holds. */
export function timeOf(manifest: Manifest) {
  const time = times.get(ownKey(manifest))
  return time && time >= changeDateValue(manifest.arrivetime) ? time : undefined
}

export const keepTime = (manifest: Manifest, time: string) => times.set(ownKey(manifest), time)

export function endReception(manifest: Manifest) {
  receptions.delete(ownKey(manifest))
  times.delete(ownKey(manifest))
}

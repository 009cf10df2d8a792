import type { Manifest, WasteLine } from '../../records/manifest'
import { reactive } from 'vue'
import { changeDateValue } from '../../records/dates'
import { draftKey } from '../../shell/session'

const receptions = new Map<string, object[]>()

/** Identifies the quantities handed over. If they have changed, the form starts again. */
function handedOverKey(wastes: WasteLine[]) {
  return JSON.stringify(wastes.map(({ pkId, outnum, packagenumber, wasteChildren }) =>
    [pkId, `${outnum}`, `${packagenumber}`, wasteChildren?.map(({ accountId, outNumber }) => `${accountId} ${outNumber}`) ?? []]))
}

/** The form of a manifest. Its values are kept while the transport is ended and reported, or the operator visits another screen. */
export function receptionDraft<Line extends object>(manifest: Manifest, wasteList: WasteLine[] | null, createLine: (waste: WasteLine) => Line): Line[] {
  const key = draftKey(manifest)
  const wastes = wasteList ?? []
  const isWeighed = wastes.some(({ receivingno }) => receivingno)
  const existingLines = receptions.get(key) as WasteLine[] | undefined
  if (isWeighed || !existingLines || handedOverKey(existingLines) !== handedOverKey(wastes))
    receptions.set(key, reactive(wastes.map(createLine)))
  return receptions.get(key) as Line[]
}

/** The finish times that operators have set themselves. */
const finishTimes = new Map<string, string>()

/** A time before the end of the transport is ignored. */
export function chosenFinishTime(manifest: Manifest) {
  const time = finishTimes.get(draftKey(manifest))
  return time && time >= changeDateValue(manifest.arrivetime) ? time : undefined
}

export const keepFinishTime = (manifest: Manifest, time: string) => finishTimes.set(draftKey(manifest), time)

export function discardReceptionDraft(manifest: Manifest) {
  receptions.delete(draftKey(manifest))
  finishTimes.delete(draftKey(manifest))
}

import { delMany, getMany, setMany } from 'idb-keyval'
import { startTracking, stopTracking } from '../../device/tracking'
import { $locals } from '../../shell/locals'
import { serverInfo } from '../../shell/settings'

/** A manifest as the national location service knows it. */
export interface TrackedManifest {
  ksldbh: string
  /** When it was filled in. */
  wfycrq: string
  wfycdwmc: string
  wfycdwdz: string
  wfjsdwmc: string
  wfjsdz: string
}

/** The manifests for which a full phone has no room. */
let unkept: TrackedManifest[] | undefined

const address = () => `${serverInfo.locationserver}/mobile/savePoints`

/** The manifests of the recording that runs, if one does. The phone keeps them like the track itself, also past a killed app. */
export async function recorded() {
  const [isOver, data] = await getMany(['yunshu', 'yunshuData']).catch(() => [])
  return unkept ?? (isOver === false ? data as TrackedManifest[] : undefined)
}

/** Records the way for the first manifest, and tells whether the phone does. */
export async function startRecording(data: TrackedManifest[]) {
  const isGoingOn = !!await recorded()
  const isRecorded = await startTracking({ phone: String($locals.getObject('phoneNumber')), ksldbh: data[0].ksldbh }, address())
  // Meanwhile its user may have stopped it.
  if (isGoingOn)
    return isRecorded
  if (isRecorded) {
    const manifests = data.map(manifest => ({ ...manifest }))
    await setMany([['yunshu', false], ['yunshuData', manifests]]).catch(() => unkept = manifests)
  }
  else {
    stopTracking(address())
  }
  return isRecorded
}

export async function stopRecording() {
  unkept = undefined
  stopTracking(address())
  await setMany([['yunshu', true], ['yunshuData', '']]).catch(() => delMany(['yunshu', 'yunshuData'])).catch(() => {})
}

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

/** Keeps the manifests of the running recording in memory if the phone's storage is full. */
let unsavedManifests: TrackedManifest[] | undefined

const address = () => `${serverInfo.locationserver}/mobile/savePoints`

/** The manifests of the running recording, if any. Like the track itself, they are stored on the phone and survive when the app is killed. */
export async function recordedManifests() {
  const [isOver, data] = await getMany(['yunshu', 'yunshuData']).catch(() => [])
  return unsavedManifests ?? (isOver === false ? data as TrackedManifest[] : undefined)
}

/** Starts recording the track under the first manifest. Returns false if the user doesn't permit positions. */
export async function startRecording(data: TrackedManifest[]) {
  const isRunning = !!await recordedManifests()
  const isRecorded = await startTracking({ phone: String($locals.getObject('phoneNumber')), ksldbh: data[0].ksldbh }, address())
  // The user may have stopped it meanwhile: it must not be stored as running again.
  if (isRunning)
    return isRecorded
  if (isRecorded) {
    const manifests = data.map(manifest => ({ ...manifest }))
    await setMany([['yunshu', false], ['yunshuData', manifests]]).catch(() => unsavedManifests = manifests)
  }
  else {
    stopTracking(address())
  }
  return isRecorded
}

export async function stopRecording() {
  unsavedManifests = undefined
  stopTracking(address())
  await setMany([['yunshu', true], ['yunshuData', '']]).catch(() => delMany(['yunshu', 'yunshuData'])).catch(() => {})
}

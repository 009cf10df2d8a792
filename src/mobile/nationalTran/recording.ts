import { get, setMany } from 'idb-keyval'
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

const address = () => `${serverInfo.locationserver}/mobile/savePoints`

/** The manifests of the recording that runs, if one does. The phone keeps them like the track itself, also past a killed app. */
export async function recorded() {
  if (await get('yunshu') === false)
    return get<TrackedManifest[]>('yunshuData')
}

/** Records the way for the first manifest, and tells whether the phone does. */
export async function startRecording(data: TrackedManifest[]) {
  const isRecorded = await startTracking({ phone: String($locals.getObject('phoneNumber')), ksldbh: data[0].ksldbh }, address())
  if (isRecorded)
    await setMany([['yunshu', false], ['yunshuData', data.map(manifest => ({ ...manifest }))]])
  else if (!await recorded())
    stopTracking(address())
  return isRecorded
}

export async function stopRecording() {
  stopTracking(address())
  await setMany([['yunshu', true], ['yunshuData', '']])
}

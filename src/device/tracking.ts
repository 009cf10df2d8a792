import type { Coordinates, Position } from './position'
import type { PositionWatch } from './watchPosition'
import { createStore, del, entries, set } from 'idb-keyval'
import { changeDateValue } from '../records/dates'
import { isNativeApp } from '../shell/isNativeApp'
import { confirm } from '../shell/layers'
import { serverInfo } from '../shell/settings'
import { enqueue, flushOutbox, sendQueued } from './outbox'
import { unsavedTracks } from './phone'
import { openSettings } from './position'
import { minDistance, watchPosition } from './watchPosition'

/** Who is tracked: a driver, or in the national tracking without sign-in a phone and its manifest. */
export type Tracked = { driveruserid: string, drivertel: string } | { phone: string, ksldbh: string }

const secondsApart = 10
const maxSendWait = 20_000

/** The running tracks, by the address that their positions are sent to. They are kept when the app closes. */
const tracks = createStore('tracking', 'tracks')

const runningTracks = async () => new Map([...await entries<string, Tracked>(tracks).catch(() => []), ...unsavedTracks])

const driverTrackAddress = () => `${serverInfo.appserver}/tranManifest/savePoint`

let watch: PositionWatch | undefined
let isRefused = false
let lastPosition: Position | undefined

export const isTracking = async () => (await runningTracks()).size > 0

/** The id of the tracked driver. On a phone that a crew shares, this isn't always the signed-in user. */
export async function trackedDriverId(): Promise<string | undefined> {
  const tracked = (await runningTracks()).get(driverTrackAddress())
  return tracked && 'driveruserid' in tracked ? tracked.driveruserid : undefined
}

/** Starts tracking, which goes on while other screens are shown; false if the position isn't available. A second start doesn't add a second track. */
export async function startTracking(tracked: Tracked, address = driverTrackAddress()): Promise<boolean> {
  await set(address, tracked, tracks).then(() => unsavedTracks.delete(address), () => unsavedTracks.set(address, tracked))
  return ensureWatch()
}

/** Stops tracking and sends the remaining positions. Callers needn't wait for that. */
export async function stopTracking(address = driverTrackAddress()) {
  await del(address, tracks).catch(() => {})
  unsavedTracks.delete(address)
  await untilSentOrTimeout(sendQueued(address))
  if (!await isTracking())
    endWatch()
}

/** Sends the remaining positions. Resolves when all are sent, or after 20 seconds. */
export const sendPositions = () => untilSentOrTimeout(flushOutbox())

/** Resumes the tracks that were running when the app was closed. */
export async function resumeTracking() {
  flushOutbox()
  if (!await isTracking())
    return
  await ensureWatch()
  if (isNativeApp())
    warnAboutInterruption()
}

/** During tracking, leaving the app only minimizes it: if it was closed, the phone did that. */
async function warnAboutInterruption() {
  if (await confirm('运输途中应用曾被关闭，轨迹有中断。请在手机设置中允许本应用在后台运行，并关闭省电限制。', { yes: '去设置' }))
    openSettings()
}

const untilSentOrTimeout = (sent: Promise<void>) => Promise.race([sent, new Promise<void>(resolve => setTimeout(resolve, maxSendWait))])

/** Follows the position. If the user refused the permission before, they are asked again. */
async function ensureWatch(): Promise<boolean> {
  if (isRefused)
    endWatch()
  watch ??= watchPosition(record)
  isRefused = !await watch.allowed
  return !isRefused
}

function endWatch() {
  watch?.stop()
  watch = lastPosition = undefined
  isRefused = false
}

async function record(position: Position) {
  if (lastPosition && !isFarEnough(lastPosition, position))
    return
  lastPosition = position
  const { longitude, latitude, speed, time } = position
  const point = {
    longitude,
    latitude,
    speed: speed === null ? null : Math.round(speed * 3.6),
    time: changeDateValue(time),
  }
  for (const [address, tracked] of await runningTracks())
    enqueue(address, { ...tracked, ...point })
}

/** One point for every ten seconds of driving, and none while the vehicle stands or the position is too inaccurate. */
function isFarEnough(from: Position, to: Position) {
  // If the last position lies in the future, the phone's clock has been set back since.
  return (to.time > from.time || from.time > Date.now())
    && metresBetween(from, to) >= Math.max(minDistance, to.accuracy, secondsApart * (to.speed ?? 0))
}

function metresBetween(one: Coordinates, other: Coordinates) {
  const metresPerDegree = 111_320
  const longitudeScale = Math.cos(one.latitude * Math.PI / 180)
  return metresPerDegree * Math.hypot(one.latitude - other.latitude, longitudeScale * (one.longitude - other.longitude))
}

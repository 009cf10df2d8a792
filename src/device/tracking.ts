import type { Place, Position } from './position'
import type { Watch } from './watch'
import { createStore, del, entries, set } from 'idb-keyval'
import { changeDateValue } from '../records/dates'
import { isPhone } from '../shell/isPhone'
import { confirm } from '../shell/layers'
import { serverInfo } from '../shell/settings'
import { put, sendLeftovers, sendWaiting } from './outbox'
import { unkept } from './phone'
import { openSettings } from './position'
import { shortestStep, watchPosition } from './watch'

/** Who is tracked: a driver, or in the national tracking without sign-in a phone and its manifest. */
export type Tracked = { driveruserid: string, drivertel: string } | { phone: string, ksldbh: string }

const secondsApart = 10
const longestFarewell = 20_000

/** The running tracks, by the address that their positions are sent to. They are kept when the app closes. */
const tracks = createStore('tracking', 'tracks')

const running = async () => new Map([...await entries<string, Tracked>(tracks).catch(() => []), ...unkept])

const ofDrivers = () => `${serverInfo.appserver}/tranManifest/savePoint`

let watch: Watch | undefined
let isRefused = false
let last: Position | undefined

export const isTracking = async () => (await running()).size > 0

/** The id of the tracked driver. On a phone that a crew shares, this isn't always the signed-in user. */
export async function trackedDriver(): Promise<string | undefined> {
  const tracked = (await running()).get(ofDrivers())
  return tracked && 'driveruserid' in tracked ? tracked.driveruserid : undefined
}

/** Starts tracking, which goes on while other screens are shown; false if the position isn't available. A second start doesn't add a second track. */
export async function startTracking(tracked: Tracked, address = ofDrivers()): Promise<boolean> {
  await set(address, tracked, tracks).then(() => unkept.delete(address), () => unkept.set(address, tracked))
  return keepWatch()
}

/** Stops tracking and sends the remaining positions. Callers needn't wait for that. */
export async function stopTracking(address = ofDrivers()) {
  await del(address, tracks).catch(() => {})
  unkept.delete(address)
  await atMostAWhile(sendWaiting(address))
  if (!await isTracking())
    endWatch()
}

/** Sends the remaining positions. Resolves when all are sent, or after 20 seconds. */
export const sendPositions = () => atMostAWhile(sendLeftovers())

/** Resumes the tracks that were running when the app was closed. */
export async function resumeTracking() {
  sendLeftovers()
  if (!await isTracking())
    return
  await keepWatch()
  if (isPhone())
    tellInterruption()
}

/** During tracking, leaving the app only minimizes it: if it was closed, the phone did that. */
async function tellInterruption() {
  if (await confirm('运输途中应用曾被关闭，轨迹有中断。请在手机设置中允许本应用在后台运行，并关闭省电限制。', { yes: '去设置' }))
    openSettings()
}

const atMostAWhile = (sent: Promise<void>) => Promise.race([sent, new Promise<void>(resolve => setTimeout(resolve, longestFarewell))])

/** Follows the position. If the user refused the permission before, they are asked again. */
async function keepWatch(): Promise<boolean> {
  if (isRefused)
    endWatch()
  watch ??= watchPosition(record)
  isRefused = !await watch.allowed
  return !isRefused
}

function endWatch() {
  watch?.stop()
  watch = last = undefined
  isRefused = false
}

async function record(position: Position) {
  if (last && !isFurther(last, position))
    return
  last = position
  const { longitude, latitude, speed, time } = position
  const point = {
    longitude,
    latitude,
    speed: speed === null ? null : Math.round(speed * 3.6),
    time: changeDateValue(time),
  }
  for (const [address, tracked] of await running())
    put(address, { ...tracked, ...point })
}

/** One point for every ten seconds of driving, and none while the vehicle stands or the position is too inaccurate. */
function isFurther(from: Position, to: Position) {
  // If the last position lies in the future, the phone's clock has been set back since.
  return (to.time > from.time || from.time > Date.now())
    && metresBetween(from, to) >= Math.max(shortestStep, to.accuracy, secondsApart * (to.speed ?? 0))
}

function metresBetween(one: Place, other: Place) {
  const degree = 111_320
  const shrink = Math.cos(one.latitude * Math.PI / 180)
  return degree * Math.hypot(one.latitude - other.latitude, shrink * (one.longitude - other.longitude))
}

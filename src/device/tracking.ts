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

/** Whose track it is: a driver's, or in the national tracking without sign-in a phone's with its manifest. */
export type Tracked = { driveruserid: string, drivertel: string } | { phone: string, ksldbh: string }

const secondsApart = 10
const longestFarewell = 20_000

/** The tracks that run, by the address that their positions are sent to. They outlive the app. */
const tracks = createStore('tracking', 'tracks')

const running = async () => new Map([...await entries<string, Tracked>(tracks).catch(() => []), ...unkept])

const ofDrivers = () => `${serverInfo.appserver}/tranManifest/savePoint`

let watch: Watch | undefined
let isRefused = false
let last: Position | undefined

export const isTracking = async () => (await running()).size > 0

/** The driver whose way is recorded: on a phone that a crew shares not always the one who is signed in. */
export async function trackedDriver(): Promise<string | undefined> {
  const tracked = (await running()).get(ofDrivers())
  return tracked && 'driveruserid' in tracked ? tracked.driveruserid : undefined
}

/** Records the way from now on, also while other screens are shown, and tells whether that works. Started twice, it is one track. */
export async function startTracking(tracked: Tracked, address = ofDrivers()): Promise<boolean> {
  await set(address, tracked, tracks).then(() => unkept.delete(address), () => unkept.set(address, tracked))
  return keepWatch()
}

/** Takes no more positions, and ends when those taken are sent. Nobody has to wait for it. */
export async function stopTracking(address = ofDrivers()) {
  await del(address, tracks).catch(() => {})
  unkept.delete(address)
  await atMostAWhile(sendWaiting(address))
  if (!await isTracking())
    endWatch()
}

/** Sends the positions that still wait. Whoever needs the whole way waits for them, but not for ever. */
export const sendPositions = () => atMostAWhile(sendLeftovers())

/** Goes on where the app was closed. */
export async function resumeTracking() {
  sendLeftovers()
  if (!await isTracking())
    return
  await keepWatch()
  if (isPhone())
    tellInterruption()
}

/** Who leaves the app only hides it while it records: here the phone has ended it. */
async function tellInterruption() {
  if (await confirm('运输途中应用曾被关闭，轨迹有中断。请在手机设置中允许本应用在后台运行，并关闭省电限制。', { yes: '去设置' }))
    openSettings()
}

const atMostAWhile = (sent: Promise<void>) => Promise.race([sent, new Promise<void>(resolve => setTimeout(resolve, longestFarewell))])

/** A new start asks a user again who has kept his position to himself. */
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

/** A point every ten seconds of driving, and none while the car stands or the phone only guesses. */
function isFurther(from: Position, to: Position) {
  // What lies ahead of the clock was recorded before it was set right.
  return (to.time > from.time || from.time > Date.now())
    && metresBetween(from, to) >= Math.max(shortestStep, to.accuracy, secondsApart * (to.speed ?? 0))
}

function metresBetween(one: Place, other: Place) {
  const degree = 111_320
  const shrink = Math.cos(one.latitude * Math.PI / 180)
  return degree * Math.hypot(one.latitude - other.latitude, shrink * (one.longitude - other.longitude))
}

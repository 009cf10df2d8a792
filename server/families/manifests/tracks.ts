import type { Call, Family } from '../../api'
import type { Place } from '../../geography'
import type { World } from '../../world'
import type { KeptManifest } from './manifests'
import { isDeepStrictEqual } from 'node:util'
import dayjs from 'dayjs'
import { now, timeForm } from '../../../src/records/dates'
import { refuse } from '../../api'
import { drive, route, siteOf } from '../../geography'
import { table } from '../../world'
import { driverNamed, isDrivenBy, manifests, visibleManifest } from './manifests'
import { manifestSeed } from './manifestSeed'

interface Track {
  manifestId: string
  points: TrackPoint[]
}

interface TrackPoint {
  place: Place
  time: string
}

const secondsBetween = (from: string, to?: string) => dayjs(to).diff(dayjs(from), 'second')

/** A producer for whom an authority files is known by his county only. */
const startOf = ({ enterid, countrycode }: KeptManifest) => enterid || countrycode

/** The way that the vehicle has made since its start, as its own positioning device tells it. */
function drivenSince(world: World, manifest: KeptManifest, every?: number) {
  const { jenterid, starttime, arrivetime } = manifest
  return drive(route(world, startOf(manifest), jenterid), secondsBetween(starttime!, arrivetime), every)
}

const tracks = table((world): Track[] => manifestSeed(world)
  .filter(({ starttime }) => starttime)
  .map(manifest => ({
    manifestId: manifest.id,
    points: drivenSince(world, manifest, 60).map((place, minute) => ({ place, time: dayjs(manifest.starttime).add(minute, 'minute').format(timeForm) })),
  })))

/** Where the phone doesn't track, the vehicle does. */
function isTrackedByPhone({ edition }: World, { tranManifestType }: KeptManifest) {
  return edition !== 'belmar' && !(edition === 'dunmar' && tranManifestType === '1')
}

/** The planned way, and from the start of the transport on the real one. */
function lineOf(world: World, manifest: KeptManifest): Place[] {
  const { id, jenterid, starttime } = manifest
  if (!starttime)
    return route(world, startOf(manifest), jenterid)
  if (!isTrackedByPhone(world, manifest))
    return drivenSince(world, manifest)
  return trackOf(world, id)?.points.map(({ place }) => place) ?? [siteOf(world, startOf(manifest))]
}

export const trackOf = (world: World, id: string) => tracks(world).find(({ manifestId }) => manifestId === id)

/** The tracker of the phone has no sign-in: a track must not end with it. */
function savePoint({ world, body }: Call) {
  const driver = driverNamed(world, body.driveruserid)
  if (!driver || driver.drivertel !== body.drivertel)
    refuse('司机与手机号码不一致')
  const place = placeOf(body)
  const time = body.time || now()
  manifests(world)
    .filter(manifest => isDrivenBy(manifest, driver) && wasMoving(manifest, time))
    .forEach(({ id }) => addPoint(world, id, { place, time }))
}

export function placeOf({ longitude, latitude }: Record<string, unknown>): Place {
  const place: Place = [Number(longitude), Number(latitude)]
  return place.every(degrees => degrees && Math.abs(degrees) <= 180) ? place : refuse('位置不正确')
}

/** Positions that were taken without a network come later than the end of the transport. */
function wasMoving({ status, starttime, arrivetime }: KeptManifest, time: string) {
  return status === '3' || (!!starttime && !!arrivetime && starttime <= time && time <= arrivetime)
}

/** A phone that got no answer sends its point again, and some come later than newer ones. */
export function addPoint(world: World, manifestId: string, point: TrackPoint) {
  if (!trackOf(world, manifestId))
    tracks(world).push({ manifestId, points: [] })
  const { points } = trackOf(world, manifestId)!
  if (points.some(known => isDeepStrictEqual(known, point)))
    return
  const next = points.findIndex(({ time }) => time > point.time)
  points.splice(next < 0 ? points.length : next, 0, point)
}

/** After the end of a transport: where the vehicle stood, one point is enough. */
function rectify(call: Call) {
  const { id } = visibleManifest(call, call.body.manifestId ?? call.body.tranmanifestid)
  const track = trackOf(call.world, id)
  if (track)
    track.points = track.points.filter(({ place }, index) => String(place) !== String(track.points[index - 1]?.place))
}

function line(call: Call) {
  return lineOf(call.world, visibleManifest(call, call.body.tranmanifestid)).map(([lng, lat]) => ({ lng, lat }))
}

export const trackFamily: Family = (business, mobile) => {
  mobile.post('/tranManifest/savePoint', savePoint, 'open')
  business.post('/trandriver/tranRectify', rectify)

  business.post('/tranManifest/getGaodeManageTranPlanLine', line)
  business.post('/tranManifest/getGaodeLine', line)
  business.post('/tranManifest/changeGaodeManageTranPlanLine', rectify)
}

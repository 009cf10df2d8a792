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

/** If an authority filed the manifest, only the producer's county is known. */
const startOf = ({ enterid, countrycode }: KeptManifest) => enterid || countrycode

/** The vehicle's route since the start, as its own GPS device reports it. */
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

/** If the phone doesn't track the transport, the vehicle's own device does. */
function isTrackedByPhone({ edition }: World, { tranManifestType }: KeptManifest) {
  return edition !== 'belmar' && !(edition === 'dunmar' && tranManifestType === '1')
}

/** The planned route, or the actual one once the transport has started. */
function lineOf(world: World, manifest: KeptManifest): Place[] {
  const { id, jenterid, starttime } = manifest
  if (!starttime)
    return route(world, startOf(manifest), jenterid)
  if (!isTrackedByPhone(world, manifest))
    return drivenSince(world, manifest)
  return trackOf(world, id)?.points.map(({ place }) => place) ?? [siteOf(world, startOf(manifest))]
}

export const trackOf = (world: World, id: string) => tracks(world).find(({ manifestId }) => manifestId === id)

/** The phone sends its positions without a sign-in, so that a track doesn't end when the session does. */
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

/** Positions that were recorded offline can arrive after the transport has ended. */
function wasMoving({ status, starttime, arrivetime }: KeptManifest, time: string) {
  return status === '3' || (!!starttime && !!arrivetime && starttime <= time && time <= arrivetime)
}

/** Points can arrive out of order, and twice if the phone didn't get the response. */
export function addPoint(world: World, manifestId: string, point: TrackPoint) {
  if (!trackOf(world, manifestId))
    tracks(world).push({ manifestId, points: [] })
  const { points } = trackOf(world, manifestId)!
  if (points.some(known => isDeepStrictEqual(known, point)))
    return
  const next = points.findIndex(({ time }) => time > point.time)
  points.splice(next < 0 ? points.length : next, 0, point)
}

/** Cleans up a track: where the vehicle stood still, one point is enough. */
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

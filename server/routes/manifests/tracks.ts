import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { LngLat } from '../../geography'
import type { StoredManifest } from './manifests'
import { isDeepStrictEqual } from 'node:util'
import dayjs from 'dayjs'
import { dateTimePattern, now } from '../../../src/records/dates'
import { refuse } from '../../api'
import { table } from '../../db'
import { positionOf, positionsAlong, route } from '../../geography'
import { driverNamed, isDrivenBy, manifests, visibleManifest } from './manifests'
import { manifestSeed } from './manifestSeed'

interface Track {
  manifestId: string
  points: TrackPoint[]
}

interface TrackPoint {
  place: LngLat
  time: string
}

const secondsBetween = (from: string, to?: string) => dayjs(to).diff(dayjs(from), 'second')

/** If an authority filed the manifest, only the producer's county is known. */
const startOf = ({ enterid, countrycode }: StoredManifest) => enterid || countrycode

/** The vehicle's route since the start, as its own GPS device reports it. */
function drivenSince(db: Database, manifest: StoredManifest, interval?: number) {
  const { jenterid, starttime, arrivetime } = manifest
  return positionsAlong(route(db, startOf(manifest), jenterid), secondsBetween(starttime!, arrivetime), interval)
}

const tracks = table((db): Track[] => manifestSeed(db)
  .filter(({ starttime }) => starttime)
  .map(manifest => ({
    manifestId: manifest.id,
    points: drivenSince(db, manifest, 60).map((place, minute) => ({ place, time: dayjs(manifest.starttime).add(minute, 'minute').format(dateTimePattern) })),
  })))

/** If the phone doesn't track the transport, the vehicle's own device does. */
function isTrackedByPhone({ edition }: Database, { tranManifestType }: StoredManifest) {
  return edition !== 'belmar' && !(edition === 'dunmar' && tranManifestType === '1')
}

/** The planned route, or the actual one once the transport has started. */
function lineOf(db: Database, manifest: StoredManifest): LngLat[] {
  const { id, jenterid, starttime } = manifest
  if (!starttime)
    return route(db, startOf(manifest), jenterid)
  if (!isTrackedByPhone(db, manifest))
    return drivenSince(db, manifest)
  return trackOf(db, id)?.points.map(({ place }) => place) ?? [positionOf(db, startOf(manifest))]
}

export const trackOf = (db: Database, id: string) => tracks(db).find(({ manifestId }) => manifestId === id)

/** The phone sends its positions without a sign-in, so that a track doesn't end when the session does. */
function savePoint({ db, body }: Call) {
  const driver = driverNamed(db, body.driveruserid)
  if (!driver || driver.drivertel !== body.drivertel)
    refuse('司机与手机号码不一致')
  const place = parsePosition(body)
  const time = body.time || now()
  manifests(db)
    .filter(manifest => isDrivenBy(manifest, driver) && wasMoving(manifest, time))
    .forEach(({ id }) => addPoint(db, id, { place, time }))
}

export function parsePosition({ longitude, latitude }: Record<string, unknown>): LngLat {
  const place: LngLat = [Number(longitude), Number(latitude)]
  return place.every(degrees => degrees && Math.abs(degrees) <= 180) ? place : refuse('位置不正确')
}

/** Positions that were recorded offline can arrive after the transport has ended. */
function wasMoving({ status, starttime, arrivetime }: StoredManifest, time: string) {
  return status === '3' || (!!starttime && !!arrivetime && starttime <= time && time <= arrivetime)
}

/** Points can arrive out of order, and twice if the phone didn't get the response. */
export function addPoint(db: Database, manifestId: string, point: TrackPoint) {
  if (!trackOf(db, manifestId))
    tracks(db).push({ manifestId, points: [] })
  const { points } = trackOf(db, manifestId)!
  if (points.some(existing => isDeepStrictEqual(existing, point)))
    return
  const next = points.findIndex(({ time }) => time > point.time)
  points.splice(next < 0 ? points.length : next, 0, point)
}

/** Cleans up a track: where the vehicle stood still, one point is enough. */
function rectify(call: Call) {
  const { id } = visibleManifest(call, call.body.manifestId ?? call.body.tranmanifestid)
  const track = trackOf(call.db, id)
  if (track)
    track.points = track.points.filter(({ place }, index) => String(place) !== String(track.points[index - 1]?.place))
}

function line(call: Call) {
  return lineOf(call.db, visibleManifest(call, call.body.tranmanifestid)).map(([lng, lat]) => ({ lng, lat }))
}

export const trackRoutes: RouteGroup = (business, mobile) => {
  mobile.post('/tranManifest/savePoint', savePoint, 'open')
  business.post('/trandriver/tranRectify', rectify)

  business.post('/tranManifest/getGaodeManageTranPlanLine', line)
  business.post('/tranManifest/getGaodeLine', line)
  business.post('/tranManifest/changeGaodeManageTranPlanLine', rectify)
}

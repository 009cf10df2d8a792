import type { Database } from './db'
import { enterpriseOf } from './people'

/** Longitude and latitude. */
export type LngLat = [number, number]

/** Highways from the capital, by the county to which they lead. */
export const highways: Record<string, LngLat[]> = {
  660101: [[116.39, 39.9]],
  660102: [[116.39, 39.9], [116.345, 39.925], [116.29, 39.918], [116.245, 39.948], [116.22, 39.95]],
  660201: [[116.39, 39.9], [116.46, 39.885], [116.55, 39.84], [116.66, 39.825], [116.75, 39.77], [116.86, 39.735], [116.95, 39.685], [117.02, 39.66]],
  990101: [[116.39, 39.9], [116.33, 39.86], [116.21, 39.8], [116.08, 39.735], [115.95, 39.66], [115.8, 39.58], [115.66, 39.49], [115.52, 39.42]],
}

const border: LngLat[] = [[115.92, 40.2], [115.88, 40.02], [115.97, 39.85], [115.9, 39.66], [115.98, 39.48]]

export interface Province {
  code: string
  name: string
  /** The outlines of its mainland and its islands. */
  rings: LngLat[][]
}

export const provinces: Province[] = [
  {
    code: '660000',
    name: '青岚省',
    rings: [
      [...border, [116.25, 39.43], [116.5, 39.5], [116.8, 39.46], [116.96, 39.55], [117.09, 39.6], [117.13, 39.7], [117.08, 39.8], [117.16, 39.92], [117.1, 40.12], [116.85, 40.28], [116.55, 40.22], [116.2, 40.27]],
      [[117.24, 39.66], [117.3, 39.69], [117.34, 39.64], [117.28, 39.6]],
    ],
  },
  {
    code: '990000',
    name: '云泽省',
    rings: [[...border, [115.9, 39.3], [115.7, 39.18], [115.4, 39.2], [115.15, 39.35], [115.1, 39.7], [115.25, 40.05], [115.55, 40.22]]],
  },
]

/** The centres of the counties to which no highway leads. */
const centres: Record<string, LngLat> = {
  660103: [116.31, 40.12],
  660202: [117.26, 39.65],
  990102: [115.56, 39.62],
  990201: [115.3, 39.86],
  990202: [115.36, 40.08],
}

const capital = highways[660101][0]

const roadTo = (area: string) => highways[area] ?? (centres[area] ? [capital, centres[area]] : [capital])

export const isOnMap = (area: string) => area in highways || area in centres

/** The position of an enterprise, or the centre of a county; `key` is an enterprise id or an area code. */
export function positionOf(db: Database, key: string): LngLat {
  return enterpriseOf(db, key)?.place ?? roadTo(areaOf(db, key)).at(-1)!
}

const areaOf = (db: Database, key: string) => enterpriseOf(db, key)?.area ?? key

/** The route by road from one enterprise to another. */
export function route(db: Database, from: string, to: string): LngLat[] {
  const [start, end] = [from, to].map(key => roadTo(areaOf(db, key)))
  const road = String(start) === String(end) ? start.slice(-1) : [...[...start].reverse(), ...end.slice(1)]
  return [positionOf(db, from), ...road, positionOf(db, to)]
}

const kilometresPerHour = 60
const kilometresPerDegree = 111.32

function kilometres([lng, lat]: LngLat, [toLng, toLat]: LngLat) {
  return kilometresPerDegree * Math.hypot(toLat - lat, (toLng - lng) * Math.cos(lat * Math.PI / 180))
}

/** The vehicle's positions, one every `interval` seconds, until `seconds` have passed or it has arrived. */
export function positionsAlong(path: LngLat[], seconds: number, interval = 10): LngLat[] {
  const step = interval * kilometresPerHour / 3600
  let remaining = Math.floor(seconds / interval)
  const positions = [path[0]]
  let distance = step
  for (let leg = 1; leg < path.length; leg++) {
    const [from, to] = [path[leg - 1], path[leg]]
    const length = kilometres(from, to)
    for (; distance <= length && remaining > 0; distance += step, remaining--)
      positions.push([0, 1].map(axis => round(from[axis] + (to[axis] - from[axis]) * distance / length)) as LngLat)
    distance -= length
  }
  return remaining > 0 ? [...positions, path.at(-1)!] : positions
}

const round = (degrees: number) => Math.round(degrees * 1e6) / 1e6

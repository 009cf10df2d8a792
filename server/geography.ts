import { enterpriseOf } from './people'

/** Longitude and latitude. */
export type Place = [number, number]

/** Where the enterprises stand. */
const sites: Record<string, Place> = {
  E1001: [116.4125, 39.914],
  E1002: [116.208, 39.961],
  E2001: [117.046, 39.648],
  E2002: [115.496, 39.408],
  E3001: [116.372, 39.888],
  E4001: [116.398, 39.903],
  E4002: [116.42, 39.895],
  E5001: [116.383, 39.908],
  E5002: [116.233, 39.937],
  E5003: [116.23, 39.94],
  E6001: [117.005, 39.673],
  E7001: [116.215, 39.933],
}

/** The highways lead from the capital to the other counties. */
export const highways: Record<string, Place[]> = {
  660101: [[116.39, 39.9]],
  660102: [[116.39, 39.9], [116.345, 39.925], [116.29, 39.918], [116.245, 39.948], [116.22, 39.95]],
  660201: [[116.39, 39.9], [116.46, 39.885], [116.55, 39.84], [116.66, 39.825], [116.75, 39.77], [116.86, 39.735], [116.95, 39.685], [117.02, 39.66]],
  990101: [[116.39, 39.9], [116.33, 39.86], [116.21, 39.8], [116.08, 39.735], [115.95, 39.66], [115.8, 39.58], [115.66, 39.49], [115.52, 39.42]],
}

const border: Place[] = [[115.92, 40.2], [115.88, 40.02], [115.97, 39.85], [115.9, 39.66], [115.98, 39.48]]

export interface Province {
  code: string
  name: string
  /** Its mainland, and its islands. */
  rings: Place[][]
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

export const siteOf = (enterpriseId: string): Place => sites[enterpriseId] ?? highways[660101][0]

/** The way by road from one enterprise to another. */
export function route(from: string, to: string): Place[] {
  const [start, end] = [from, to].map(id => highways[enterpriseOf(id)?.area ?? ''] ?? highways[660101])
  const way = start === end ? start.slice(-1) : [...[...start].reverse(), ...end.slice(1)]
  return [siteOf(from), ...way, siteOf(to)]
}

const kilometresPerHour = 60
const kilometresPerDegree = 111.32

function kilometres([lng, lat]: Place, [toLng, toLat]: Place) {
  return kilometresPerDegree * Math.hypot(toLat - lat, (toLng - lng) * Math.cos(lat * Math.PI / 180))
}

/** Where a vehicle was on its way, every so many seconds, until this many have passed or it has arrived. */
export function drive(way: Place[], seconds: number, every = 10): Place[] {
  const step = every * kilometresPerHour / 3600
  let steps = Math.floor(seconds / every)
  const passed = [way[0]]
  let ahead = step
  for (let leg = 1; leg < way.length; leg++) {
    const [from, to] = [way[leg - 1], way[leg]]
    const length = kilometres(from, to)
    for (; ahead <= length && steps > 0; ahead += step, steps--)
      passed.push([0, 1].map(axis => round(from[axis] + (to[axis] - from[axis]) * ahead / length)) as Place)
    ahead -= length
  }
  return steps > 0 ? [...passed, way.at(-1)!] : passed
}

const round = (degrees: number) => Math.round(degrees * 1e6) / 1e6

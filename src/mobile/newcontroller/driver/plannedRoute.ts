import type { Coordinates } from '../../../device/position'
import type { Point } from '../../../records/points'
import { fetchData } from '../../../shell/send'
import { serverInfo } from '../../../shell/settings'

/** How many points the map service converts at once. */
const maxPoints = 100

const geocode = <T>(path: string, query: Record<string, string>) => fetchData<T>(`${serverInfo.geocodeserver}${path}?${new URLSearchParams(query)}`)

/** Converts a GPS position to the map's coordinates. */
export async function toMapPoint({ latitude, longitude }: Coordinates): Promise<Point> {
  const { result } = await geocode<{ result: { location: Point } }>('/geocoder/v2/', {
    ak: serverInfo.geocodekey,
    coordtype: 'wgs84ll',
    location: `${latitude},${longitude}`,
    output: 'json',
    pois: '0',
  })
  return { lng: Number(result.location.lng), lat: Number(result.location.lat) }
}

/** Converts a route, a text of GPS points, to the map's coordinates. */
export async function toMapRoute(planline: string): Promise<Point[]> {
  const points = planline.split(';').filter(Boolean)
  const batches = Array.from({ length: Math.ceil(points.length / maxPoints) }, (_, index) => points.slice(index * maxPoints, (index + 1) * maxPoints))
  const converted = await Promise.all(batches.map(batch => geocode<{ result: { x: number, y: number }[] }>('/geoconv/v1/', {
    coords: batch.join(';'),
    from: '1',
    to: '5',
    ak: serverInfo.geocodekey,
  })))
  return converted.flatMap(({ result }) => result.map(({ x, y }) => ({ lng: Number(x), lat: Number(y) })))
}

import type { Context } from 'hono'
import type { LngLat } from './geography'
import { highways, provinces } from './geography'

const towns: [name: string, county: string][] = [['甲城市', '660101'], ['西岭区', '660102'], ['乙港市', '660201'], ['丁山市', '990101']]

/** Converts a place to pixels from the tile's top left corner, in Web Mercator. */
function projection(zoom: number, column: number, row: number) {
  const size = 256 * 2 ** zoom
  return ([lng, lat]: LngLat) => {
    const sine = Math.sin(lat * Math.PI / 180)
    const x = size * (lng + 180) / 360 - 256 * column
    const y = size * (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) - 256 * row
    return [x.toFixed(1), y.toFixed(1)]
  }
}

/** A grid of side streets, about a kilometre apart, from zoom level 12 on. */
function streets(zoom: number, toPixels: ReturnType<typeof projection>) {
  if (zoom < 12)
    return ''
  const isOnTile = (pixel: string) => Number(pixel) > -4 && Number(pixel) < 260
  const degrees = (from: number, to: number) => Array.from({ length: (to - from) * 100 }, (_, step) => from + step / 100)
  const across = degrees(115, 118).map(lng => toPixels([lng, 40])[0]).filter(isOnTile).map(x => `M${x},0V256`)
  const along = degrees(39, 41).map(lat => toPixels([116, lat])[1]).filter(isOnTile).map(y => `M0,${y}H256`)
  return [...across, ...along].join('')
}

/** A simple map of two made-up provinces: land, border, highways, towns. */
export function mapTile(c: Context) {
  const { z, x, y } = c.req.param() as Record<string, string>
  const toPixels = projection(Number(z), Number(x), Number.parseInt(y))
  const path = (places: LngLat[]) => `M${places.map(toPixels).join('L')}`
  const land = provinces.map(({ rings }) => `<path d="${rings.map(ring => `${path(ring)}Z`).join('')}"/>`).join('')
  const roads = Object.values(highways).map(path).join('')
  const labels = towns.map(([name, county]) => {
    const [left, top] = toPixels(highways[county].at(-1)!)
    return `<circle cx="${left}" cy="${top}" r="4"/><text x="${left}" y="${top}" dx="8" dy="5">${name}</text>`
  }).join('')
  return c.body(`<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256" viewBox="0 0 256 256">
<rect width="256" height="256" fill="#cfe4ee"/>
<g fill="#f3f1ea" stroke="#a99fb8" stroke-width="2" stroke-dasharray="8 5">${land}</g>
<clipPath id="land">${land}</clipPath><path clip-path="url(#land)" d="${streets(Number(z), toPixels)}" stroke="#fff" stroke-width="4"/>
<g fill="none" stroke-linejoin="round"><path d="${roads}" stroke="#e0b45c" stroke-width="7"/><path d="${roads}" stroke="#ffe2a0" stroke-width="4"/></g>
<g fill="#4a5560" font-family="sans-serif" font-size="13">${labels}</g>
</svg>`, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=86400' })
}

/** Finds a province by code or name and returns its boundary. */
export function boundary(c: Context) {
  const keyword = c.req.query('keyword') ?? ''
  const data = provinces
    .filter(({ code, name }) => keyword === code || keyword === name)
    .map(({ rings, ...province }) => ({ ...province, boundary: rings }))
  return c.json({ code: 200, message: '', data })
}

/** Geocoding and coordinate conversion. This map uses plain GPS coordinates, so both return what they were sent. */
export const mapService = {
  '/map/geocoder/v2/': (_: unknown, c: Context) => {
    const [lat, lng] = (c.req.query('location') ?? '').split(',').map(Number)
    return c.json({ status: 0, result: { location: { lng, lat } } })
  },
  '/map/geoconv/v1/': (_: unknown, c: Context) => {
    const places = (c.req.query('coords') ?? '').split(';').map(place => place.split(',').map(Number))
    return c.json({ status: 0, result: places.map(([x, y]) => ({ x, y })) })
  },
}

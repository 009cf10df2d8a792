import type { Context } from 'hono'
import type { Family } from '../../api'
import type { World } from '../../world'
import { refuse } from '../../api'
import { isOnMap, siteOf } from '../../geography'
import { enterprises } from '../../people'

function mapped(world: World) {
  return enterprises(world)
    .filter(({ area }) => isOnMap(area))
    .map(({ id, name, address }) => {
      const [lng, lat] = siteOf(world, id)
      return { name, address, lng, lat }
    })
}

/** Enterprises whose name or address contains the query, the nearest first. */
export function searchPlaces(world: World, c: Context) {
  const { query = '', near = '' } = c.req.query()
  const [lat, lng] = near.split(',').map(Number)
  const distance = (place: { lng: number, lat: number }) => Math.hypot(place.lng - (lng || 0), place.lat - (lat || 0))
  const results = mapped(world)
    .filter(({ name, address }) => (name + address).includes(query.trim()))
    .sort((one, other) => distance(one) - distance(other))
  return c.json({ results: results.slice(0, 20) })
}

export const placeFamily: Family = (business) => {
  business.post('/admin/getLocation', ({ world, body }) => {
    const place = mapped(world).find(({ address }) => address === body.addressName) ?? refuse('未找到该地址的位置')
    return { lat: String(place.lat), lon: String(place.lng) }
  })
}

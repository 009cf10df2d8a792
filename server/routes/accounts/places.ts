import type { Context } from 'hono'
import type { RouteGroup } from '../../api'
import type { Database } from '../../db'
import { refuse } from '../../api'
import { isOnMap, positionOf } from '../../geography'
import { enterprises } from '../../people'

function enterprisesOnMap(db: Database) {
  return enterprises(db)
    .filter(({ area }) => isOnMap(area))
    .map(({ id, name, address }) => {
      const [lng, lat] = positionOf(db, id)
      return { name, address, lng, lat }
    })
}

/** Enterprises whose name or address contains the query, the nearest first. */
export function searchPlaces(db: Database, c: Context) {
  const { query = '', near = '' } = c.req.query()
  const [lat, lng] = near.split(',').map(Number)
  const distance = (place: { lng: number, lat: number }) => Math.hypot(place.lng - (lng || 0), place.lat - (lat || 0))
  const results = enterprisesOnMap(db)
    .filter(({ name, address }) => (name + address).includes(query.trim()))
    .sort((one, other) => distance(one) - distance(other))
  return c.json({ results: results.slice(0, 20) })
}

export const placeRoutes: RouteGroup = (business) => {
  business.post('/admin/getLocation', ({ db, body }) => {
    const place = enterprisesOnMap(db).find(({ address }) => address === body.addressName) ?? refuse('未找到该地址的位置')
    return { lat: String(place.lat), lon: String(place.lng) }
  })
}

/** A place on the map, in degrees. */
export interface Point {
  lng: number
  lat: number
}

/** The points of a line from a server, which may have gaps, impossible coordinates and numbers as strings. */
export function pointsOf(line: unknown): Point[] {
  return (Array.isArray(line) ? line : [])
    .map(point => ({ lng: Number.parseFloat(point?.lng), lat: Number.parseFloat(point?.lat) }))
    .filter(({ lng, lat }) => Math.abs(lng) <= 180 && Math.abs(lat) <= 90)
}

/**
 * Whether a place lies within a boundary: inside an odd number of its rings.
 * So an island belongs to a district, and a hole in it doesn't.
 */
export function isInside({ lng, lat }: Point, rings: Point[][]) {
  // A line due east from a place inside leaves the district once more often than it enters it.
  const isCrossed = (from: Point, to: Point) =>
    (from.lat > lat) !== (to.lat > lat)
    && lng < from.lng + (to.lng - from.lng) * (lat - from.lat) / (to.lat - from.lat)
  const crossings = rings.flatMap(ring => ring.filter((point, index) => isCrossed(point, ring[(index + 1) % ring.length])))
  return crossings.length % 2 === 1
}

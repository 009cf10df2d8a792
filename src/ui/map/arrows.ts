import type { Point as Pixel } from 'leaflet'
import { point } from 'leaflet'

const gap = 60
const length = 9
const width = 6

/** Arrow heads along a line, at equal distances in pixels, each as its three corners. */
export function arrowHeads(line: Pixel[], isWanted: (tip: Pixel) => boolean): Pixel[][] {
  const heads: Pixel[][] = []
  let next = gap / 2
  for (let leg = 1; leg < line.length; leg++) {
    const [from, to] = [line[leg - 1], line[leg]]
    const distance = from.distanceTo(to)
    if (!distance)
      continue
    const direction = to.subtract(from).divideBy(distance)
    for (; next <= distance; next += gap) {
      const tip = from.add(direction.multiplyBy(next))
      if (isWanted(tip))
        heads.push(headAt(tip, direction.multiplyBy(length)))
    }
    next -= distance
  }
  return heads
}

function headAt(tip: Pixel, direction: Pixel) {
  const base = tip.subtract(direction)
  const across = point(-direction.y, direction.x).multiplyBy(width / length / 2)
  return [base.add(across), tip, base.subtract(across)]
}

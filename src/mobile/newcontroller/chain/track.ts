import type { Point } from '../../../records/points'

/** All positions in the texts, whatever separates them. Malformed ones are skipped. */
export function parseTrack(texts: string[]): Point[] {
  return (texts.join(' ').match(/\{[^{}]*\}/g) ?? []).flatMap(readPoint)
}

function readPoint(text: string): Point[] {
  try {
    const { longitude, latitude } = JSON.parse(text)
    const [lng, lat] = [longitude, latitude].map(degrees => Number(degrees ?? Number.NaN))
    return Number.isFinite(lng + lat) ? [{ lng, lat }] : []
  }
  catch {
    return []
  }
}

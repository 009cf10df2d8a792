import type { Manifest } from '../../records/manifest'
import { $apphttp } from '../../shell/http'

interface Page {
  result: Manifest[] | null
  recordCount: number
}

const firstPage = (filter: object, size: number, options = {}) => $apphttp.post<Page | null>(`/tranManifest/1/${size}`, filter, options)

export async function firstManifest(filter: object, options = { quiet: false }) {
  return (await firstPage(filter, 1, options))?.result?.[0]
}

/** Loads all manifests at once, because they can be started, ended or picked up together. */
export async function allManifests(filter: object) {
  const usualSize = 100
  const page = await firstPage(filter, usualSize)
  const all = page && page.recordCount > usualSize ? await firstPage(filter, page.recordCount) : page
  return all?.result ?? []
}

import type { Edition } from '../../records/editions'
import type { UploadedFile } from '../../records/files'
import type { Manifest } from '../../records/manifest'
import { reactive } from 'vue'
import { firstFailure } from '../../records/checks'
import { isPhotographed } from '../../records/vehiclePhotos'
import { draftKey } from '../../shell/session'
import { AppType } from '../../shell/settings'

/** What the driver enters before starting a transport. */
interface Departure {
  /** Places that the route passes. */
  others: string
  photos: UploadedFile[]
}

const departures = new Map<string, Departure>()

/** The input for a manifest. It is kept while the driver looks at the details or reloads the list. */
export function departureOf(manifest: Manifest) {
  const key = draftKey(manifest)
  if (!departures.has(key))
    departures.set(key, reactive({ others: manifest.others ?? '', photos: [] }))
  return departures.get(key)!
}

/** Why the transport can't start. */
export function problemOf({ others, photos }: Departure, edition: Edition) {
  return firstFailure([
    [!others.trim(), '请填写运输经由地!'],
    [edition === AppType.DUNMAR && !isPhotographed(photos), '请上传图片!'],
  ])
}

import type { Edition } from '../../records/editions'
import type { Manifest } from '../../records/manifest'
import { is } from '../../records/codes'
import { timeText } from '../../records/dates'
import { medicalUnreportedUntil } from '../../records/manifest'
import { AppType } from '../../shell/settings'

export const isAwaitingHandOver = ({ status }: Manifest) => is(status, 1)

/** Whether the user reports the manifest's steps on the national platform's page. */
const isReportedByUser = ({ createDate }: Manifest, edition: Edition) => edition === AppType.FALDEN && timeText(createDate) > medicalUnreportedUntil

export function isFillInUnreported(manifest: Manifest, edition: Edition) {
  return isReportedByUser(manifest, edition) && is(manifest.status, 0, 1) && !manifest.resPaperno
}

export function isHandOverUnreported(manifest: Manifest, edition: Edition) {
  return isReportedByUser(manifest, edition) && is(manifest.status, 2) && is(manifest.sendstatus, 0)
}

import type { Manifest, SendType } from '../records/manifest'
import { $webhttp } from '../shell/http'
import { cover } from '../shell/layers'
import { serverInfo } from '../shell/settings'

/** Has the server report a step of a manifest to the national platform. Gives the whole reply. */
export function sendManifest({ paperno, countrycode, tranManifestType }: Manifest, sendType: SendType, { quiet = false } = {}) {
  const filled = sendType === 'cf' ? { countrycode, tranManifestType } : {}
  return $webhttp.request('/tBasTranManifest/sendManifest', 'post', { paperno, sendType, ...filled }, { quiet })
}

/** Frames the platform's reporting page until the user says that he has reported the step there. */
export async function nationalReport(manifestId: string) {
  const { default: ReportFrame } = await import('./ReportFrame.vue')
  const address = `${serverInfo.nationalpageserver}/indexApp.html?params=${encodeURI(encodeURI(manifestId))}`
  await cover(ReportFrame, { address }, { firm: true })
}

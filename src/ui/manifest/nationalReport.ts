import type { Manifest, SendType } from '../../records/manifest'
import { $webhttp, HandledError, showRequestError } from '../../shell/http'
import { busy, openDialog, popup } from '../../shell/layers'
import { load } from '../../shell/load'
import { AppType, isEdition, serverInfo } from '../../shell/settings'

type ReportedManifest = Pick<Manifest, 'id' | 'paperno' | 'countrycode' | 'tranManifestType'>

/**
 * Reports a step that was just taken, and waits until the user has confirmed it on the platform's page. The page opens after
 * `messageClosed` has resolved, even if the report was refused. But code "500" and a lost connection throw `HandledError`.
 */
export async function reportStep(manifest: ReportedManifest, sendType: SendType, messageClosed?: Promise<unknown>) {
  const report = sendManifest(manifest, sendType, { quiet: true })
  await messageClosed
  const { code, message } = await busy('加载中', report)
  if (!['200', '101'].includes(code))
    await popup(message || '报送失败！')
  if (code === '500')
    throw new HandledError(message)
  if (!serverConfirms())
    await showReportPage(manifest.id)
}

/**
 * Reports a step that the platform doesn't have yet, and waits until the user has confirmed it there.
 * Any failure is shown and throws `HandledError`. Where the server confirms by itself, `success` is shown instead of the page.
 */
export async function reportAgain(manifest: ReportedManifest, sendType: SendType, success = '报送成功！') {
  const { code, message } = await busy('加载中', sendManifest(manifest, sendType, { quiet: true }))
  if (code !== '200') {
    await popup(message || '报送失败！')
    throw new HandledError(message)
  }
  if (serverConfirms())
    await popup(success)
  else
    await showReportPage(manifest.id)
}

const serverConfirms = () => isEdition(AppType.R37)

/** Makes the server report a step of a manifest to the national platform. Returns the whole reply. */
export function sendManifest({ paperno, countrycode, tranManifestType }: Omit<ReportedManifest, 'id'>, sendType: SendType, { quiet = false } = {}) {
  const extraParams = sendType === 'cf' ? { countrycode, tranManifestType } : {}
  return $webhttp.request('/tBasTranManifest/sendManifest', 'post', { paperno, sendType, ...extraParams }, { quiet })
}

/** The national edition's own report of the end of a transport. Returns the whole reply. */
export function manifestEndYS({ id }: Pick<Manifest, 'id'>, { quiet = false } = {}) {
  return $webhttp.request('/tBasTranManifest/manifestEndYS', 'post', { pkId: id }, { quiet })
}

/** Shows the platform's reporting page until the user says that they have reported the step there. */
export async function showReportPage(manifestId: string) {
  const { default: ReportFrame } = await busy('加载中', load(() => import('../page/ReportFrame.vue'))).catch(showRequestError)
  const address = `${serverInfo.nationalpageserver}/indexApp.html?params=${encodeURI(encodeURI(manifestId))}`
  await openDialog(ReportFrame, { address }, { title: '报送国家平台', isPersistent: true })
}

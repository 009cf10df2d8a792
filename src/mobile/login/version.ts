import { exitApp } from '../../device/phone'
import { $webhttp, send, showRequestError } from '../../shell/http'
import { openDialog, popup, toast } from '../../shell/layers'
import { load } from '../../shell/load'
import { $locals } from '../../shell/locals'
import { AppType, isEdition, serverInfo } from '../../shell/settings'

export interface ReleaseNote {
  titleInfo: string
  detail: string
}

/** The version request has the content type of the sign-in request, although it has no body. */
const headers = { 'Content-Type': 'application/json;charset=utf-8' }

let latestRequest: Promise<unknown> | undefined

/** Whether the app has the server's version. If not, the user is offered the new one. */
export async function checkVersion() {
  const request = latestRequest = send<string>(`${serverInfo.appserver}/admin/getAppVersion`, 'get', undefined, headers).catch(() => null)
  const reply = await request
  if (reply?.data === serverInfo.vname)
    return true
  // The user may have tapped sign-in meanwhile, which started a newer check.
  if (request !== latestRequest)
    return false
  if (reply?.code !== '200') {
    toast('获取版本信息失败。')
    return false
  }
  offerUpdate(reply.data)
  return false
}

async function offerUpdate(version: string) {
  if (isEdition(AppType.R37))
    await showReleaseNotes(version)
  else if (await popup('应用版本低，请下载新版应用'))
    downLoad()
}

async function showReleaseNotes(version: string) {
  const { default: ReleaseNotes } = await load(() => import('./ReleaseNotes.vue')).catch(showRequestError)
  const notes = $webhttp.post<ReleaseNote[]>('/admin/getNoticeForApp', { version })
  if (await openDialog(ReleaseNotes, { version, notes }, { title: '发现新版本' }))
    downLoad()
}

function downLoad() {
  window.open(serverInfo.appdownload, '_blank', 'noopener')
  if (serverInfo.appstatus) {
    $locals.remove('token')
    exitApp()
  }
}

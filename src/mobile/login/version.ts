import { exitApp } from '../../device/phone'
import { $webhttp, lost, send } from '../../shell/http'
import { cover, popup, toast } from '../../shell/layers'
import { load } from '../../shell/load'
import { $locals } from '../../shell/locals'
import { AppType, isEdition, serverInfo } from '../../shell/settings'

export interface ReleaseNote {
  titleInfo: string
  detail: string
}

/** The version is asked for in the form of the sign-in that it belongs to, though without a body. */
const asSignIn = { 'Content-Type': 'application/json;charset=utf-8' }

let lastQuestion: Promise<unknown> | undefined

/** Whether the app is the server's version. If not, the user is led to the newer one. */
export async function checkVersion() {
  const question = lastQuestion = send<string>(`${serverInfo.appserver}/admin/getAppVersion`, 'get', undefined, asSignIn).catch(() => null)
  const reply = await question
  if (reply?.data === serverInfo.vname)
    return true
  // On a weak line the user may have signed in by now, which asked again.
  if (question !== lastQuestion)
    return false
  if (reply?.code !== '200') {
    toast('获取版本信息失败。')
    return false
  }
  offer(reply.data)
  return false
}

async function offer(version: string) {
  if (isEdition(AppType.R37))
    await showReleaseNotes(version)
  else if (await popup('应用版本低，请下载新版应用'))
    downLoad()
}

async function showReleaseNotes(version: string) {
  const { default: ReleaseNotes } = await load(() => import('./ReleaseNotes.vue')).catch(lost)
  const notes = $webhttp.post<ReleaseNote[]>('/admin/getNoticeForApp', { version })
  if (await cover(ReleaseNotes, { version, notes }, { title: '发现新版本' }))
    downLoad()
}

function downLoad() {
  window.open(serverInfo.appdownload, '_blank', 'noopener')
  if (serverInfo.appstatus) {
    $locals.remove('token')
    exitApp()
  }
}

import { busy } from '../../../shell/layers'
import { LostConnection } from '../../../shell/send'
import { formWith } from '../../../shell/upload'
import { failed } from './http'
import { session } from './session'
import { olderServers } from './settings'

/** A file on its way. */
export interface Sending {
  /** How much of it is sent. */
  percent: number
  /** Ends the sending. */
  stop?: () => void
}

const patience = 5 * 60_000

/** Sends a file to the older file server. Only the browser's older kind of request tells how far it is. */
export async function send<T>(path: string, part: string, file: File, token: string, sending: Sending, name?: string) {
  const form = await formWith(file, part, name)
  return new Promise<T | null>((resolve, reject) => {
    const request = Object.assign(new XMLHttpRequest(), { timeout: patience })
    request.open('POST', `${olderServers.path}/action/mobile${path}`)
    request.responseType = 'json'
    request.setRequestHeader('Authorization', token)
    request.upload.onprogress = ({ loaded, total }) => sending.percent = total ? Math.round(loaded / total * 100) : 0
    request.onloadend = () => {
      const { status, response } = request
      if (status === 200)
        resolve(response)
      else
        reject(new LostConnection('not kept', status))
    }
    sending.stop = () => request.abort()
    request.send(form)
  })
}

/** The same for a photo under a name of its own. A failure is told and ends the caller's work. */
export function uploadAs(name: string, path: string, part: string, file: File, sending: Sending) {
  const { token } = session
  return busy('图片上传中...', send(path, part, file, token, sending, name), { canCancel: true }).catch(error => failed(error, token))
}

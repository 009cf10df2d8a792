import { busy } from '../../../shell/layers'
import { LostConnection } from '../../../shell/send'
import { formWith } from '../../../shell/upload'
import { failed } from './http'
import { session } from './session'
import { olderServers } from './settings'

/** An upload in progress. */
export interface Sending {
  percent: number
  /** Cancels the upload. */
  stop?: () => void
}

const patience = 5 * 60_000

/** Uploads a file to the older file server, by XMLHttpRequest because `fetch` doesn't report upload progress. */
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

/** Uploads a photo under the given name. A failure is shown to the user and ends the caller's work. */
export function uploadAs(name: string, path: string, part: string, file: File, sending: Sending) {
  const { token } = session
  return busy('图片上传中...', send(path, part, file, token, sending, name), { canCancel: true }).catch(error => failed(error, token))
}

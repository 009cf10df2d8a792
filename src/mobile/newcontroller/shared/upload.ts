import { busy } from '../../../shell/layers'
import { RequestError } from '../../../shell/send'
import { formWith } from '../../../shell/upload'
import { handleFailure } from './http'
import { session } from './session'
import { legacyServers } from './settings'

/** An upload in progress. */
export interface UploadProgress {
  percent: number
  /** Cancels the upload. */
  stop?: () => void
}

const uploadTimeout = 5 * 60_000

/** Uploads a file to the older file server, by XMLHttpRequest because `fetch` doesn't report upload progress. */
export async function uploadFile<T>(path: string, part: string, file: File, token: string, progress: UploadProgress, name?: string) {
  const form = await formWith(file, part, name)
  return new Promise<T | null>((resolve, reject) => {
    const request = Object.assign(new XMLHttpRequest(), { timeout: uploadTimeout })
    request.open('POST', `${legacyServers.path}/action/mobile${path}`)
    request.responseType = 'json'
    request.setRequestHeader('Authorization', token)
    request.upload.onprogress = ({ loaded, total }) => progress.percent = total ? Math.round(loaded / total * 100) : 0
    request.onloadend = () => {
      const { status, response } = request
      if (status === 200)
        resolve(response)
      else
        reject(new RequestError('not kept', status))
    }
    progress.stop = () => request.abort()
    request.send(form)
  })
}

/** Uploads a photo under the given name. A failure is shown to the user and ends the caller's work. */
export function uploadAs(name: string, path: string, part: string, file: File, progress: UploadProgress) {
  const { token } = session
  return busy('图片上传中...', uploadFile(path, part, file, token, progress, name), { canCancel: true }).catch(error => handleFailure(error, token))
}

import { ask } from '../../../shell/send'
import { madeSmall } from '../../../shell/upload'
import { failed } from './http'
import { session } from './session'
import { olderServers } from './settings'

/** Sends a file to the older file server under a name of its own. A failure is told and ends the caller's work. */
export async function uploadAs(name: string, path: string, part: string, file: File) {
  const { token } = session
  const form = new FormData()
  form.append(part, await madeSmall(file), name)
  await ask(`${olderServers.path}/action/mobile${path}`, 'post', form, { headers: { Authorization: token }, read: response => response.text() })
    .catch(error => failed(error, token))
}

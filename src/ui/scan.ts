import { cover } from '../shell/layers'
import Scanner from './Scanner.vue'

/** The text of the QR code that the user shows the camera; null when he cancels. Rejects without a camera, or without leave to use it. */
export async function scan(): Promise<string | null> {
  const answer = await cover<string | Error>(Scanner, {}, { title: '扫描二维码' })
  if (answer instanceof Error)
    throw answer
  return answer ?? null
}

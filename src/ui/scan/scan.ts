import { lost, LostConnection, Stopped } from '../../shell/http'
import { cover } from '../../shell/layers'
import { tellFailure } from '../page/tellFailure'
import Scanner from './Scanner.vue'

/** The text of the QR code that the user shows the camera; null when he cancels. Without a camera he is told, and the work ends. */
export async function scan(ofAnyKind = false): Promise<string | null> {
  const answer = await cover<string | Error>(Scanner, { ofAnyKind }, { title: '扫描二维码' })
  if (!(answer instanceof Error))
    return answer ?? null
  if (answer instanceof LostConnection)
    lost(answer)
  tellFailure('相机', answer)
  throw new Stopped(answer.message)
}

import { lost, LostConnection, Stopped } from '../../shell/http'
import { cover } from '../../shell/layers'
import { tellFailure } from '../page/tellFailure'
import Scanner from './Scanner.vue'

/** Scans a QR code and returns its text, or null if the user cancels. If the camera fails, the user is told why, and `Stopped` is thrown. */
export async function scan(ofAnyKind = false): Promise<string | null> {
  const answer = await cover<string | Error>(Scanner, { ofAnyKind }, { title: '扫描二维码' })
  if (!(answer instanceof Error))
    return answer ?? null
  if (answer instanceof LostConnection)
    lost(answer)
  tellFailure('相机', answer)
  throw new Stopped(answer.message)
}

import { HandledError, RequestError, showRequestError } from '../../shell/http'
import { openDialog } from '../../shell/layers'
import { showDeviceError } from '../page/showDeviceError'
import Scanner from './Scanner.vue'

/** Scans a QR code, or also a barcode, and returns its text, or null if the user cancels. If the camera fails, the user is told why, and `HandledError` is thrown. */
export async function scan(acceptsBarcodes = false): Promise<string | null> {
  const answer = await openDialog(Scanner, { acceptsBarcodes }, { title: '扫描二维码' })
  if (!(answer instanceof Error))
    return answer ?? null
  if (answer instanceof RequestError)
    showRequestError(answer)
  showDeviceError('相机', answer)
  throw new HandledError(answer.message)
}

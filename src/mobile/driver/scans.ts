import { popup, toast } from '../../shell/layers'
import { refreshScreen } from '../../shell/router'
import { scan } from '../../ui/scan/scan'

/** Scans a code and returns its text, or null after a message if the driver cancels. */
export async function scanCode(acceptsBarcodes = false) {
  const text = await scan(acceptsBarcodes)
  if (text === null)
    toast('取消扫码')
  else if (!text)
    await refuseCode('无效的二维码!')
  return text
}

/** Shows why a code was refused, and refreshes the counts on the home screen: the manifest behind the code may have changed. */
export async function refuseCode(reason: string) {
  await popup(reason)
  refreshScreen()
}

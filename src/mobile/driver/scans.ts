import { popup, toast } from '../../shell/layers'
import { refreshScreen } from '../../shell/router'
import { scan } from '../../ui/scan/scan'

/** The text of the code that the driver scans. It is null if they cancel and empty if the code is invalid; both show a message. */
export async function scanCode(ofAnyKind = false) {
  const text = await scan(ofAnyKind)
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

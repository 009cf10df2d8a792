import { popup, toast } from '../../shell/layers'
import { renew } from '../../shell/router'
import { scan } from '../../ui/scan/scan'

/** The text of the code that the driver scans; nothing when he cancels or the camera fails, which he is told. */
export async function scanned(ofAnyKind = false) {
  const text = await scan(ofAnyKind)
  if (text === null)
    toast('取消扫码')
  else if (!text)
    await refuseCode('无效的二维码!')
  return text
}

/** What a code should have led to may have changed meanwhile, so the home counts again. */
export async function refuseCode(reason: string) {
  await popup(reason)
  renew()
}

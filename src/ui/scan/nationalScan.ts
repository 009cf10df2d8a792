import type { NationalLabel } from '../../records/labels'
import { parseScannedCode } from '../../records/scannedCodes'
import { $webhttp } from '../../shell/http'
import { busy, message, toast } from '../../shell/layers'
import { open } from '../../shell/router'
import { scan } from './scan'

/** Scans a national code and shows its manifest, facility or waste. The field with the number of a manifest has different names. */
export async function toScanTran() {
  const text = await scan()
  if (!text)
    return
  const { paperno, countryPlanNo, ssewmwb, ewmwb } = parseScannedCode(text) ?? {}
  const ldbh = countryPlanNo || paperno || /^\d{18}$/.exec(text.trim())?.[0]
  if (ldbh)
    await open('tranmanifestNational', { ldbh })
  else if (ssewmwb)
    await open('facilityInfo', { ssewmwb })
  else if (ewmwb)
    await showLabel(ewmwb)
  else
    toast('二维码无效。')
}

async function showLabel(ewmwb: string) {
  const { code, message: reason, data } = await busy('加载中', $webhttp.request<NationalLabel | null>('/nationalQrCode/getWasteCodeInfo', 'post', { ewmwb }, { quiet: true }))
  if (code === '200')
    await open('printLabel', { ewmwb: data })
  else
    await message(reason || '没有找到该标签', { isNote: true })
}

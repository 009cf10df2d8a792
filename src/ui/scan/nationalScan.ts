import { readScanned } from '../../records/scanned'
import { $webhttp } from '../../shell/http'
import { busy, toast } from '../../shell/layers'
import { open } from '../../shell/router'
import { scan } from './scan'

/** Scans a national code and shows the manifest, the facility or the waste behind it. The codes of manifests differ in what they call the number. */
export async function toScanTran(numberName: 'paperno' | 'countryPlanNo' = 'paperno') {
  const text = await scan()
  if (!text)
    return
  const { [numberName]: ldbh, ssewmwb, ewmwb } = readScanned(text) ?? {}
  if (ldbh)
    await open('tranmanifestNational', { ldbh })
  else if (ssewmwb)
    await open('facilityInfo', { ssewmwb })
  else if (ewmwb)
    await open('printLabel', { ewmwb: await busy('加载中', $webhttp.post('/nationalQrCode/getWasteCodeInfo', { ewmwb })) })
  else
    toast('二维码无效。')
}

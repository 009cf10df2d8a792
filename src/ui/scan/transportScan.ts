import type { Manifest } from '../../records/manifest'
import type { TransportCode } from '../../records/scannedCodes'
import type { Page } from '../list/pagedList'
import { parseScannedCode, parseTransportCode } from '../../records/scannedCodes'
import { $apphttp } from '../../shell/http'
import { busy, popup, toast } from '../../shell/layers'
import { scan } from './scan'

/** Scans the driver's code for this manifest, and shows the transport unit and the vehicle. Any other code is rejected. */
export async function scanTransportCode(paperno: string): Promise<TransportCode | undefined> {
  const code = await scanDriver(parseTransportCode, code => code.paperno === paperno)
  if (code)
    popup(`运输单位为${code.tranunitname ?? ''};运输车辆为${code.platenumber ?? ''}。`, { title: '扫码结果' })
  return code
}

/** Scans the driver's code and returns its manifest, if that is still waiting to be handed over. */
export async function scanHandOver(enterid: string): Promise<Manifest | undefined> {
  const code = await scanDriver(parseScannedCode, ({ paperno }) => paperno)
  if (!code)
    return
  const request = $apphttp.post<Page<Manifest> | null>('/tranManifest/1/1', { paperno: code.paperno, enterid, status: 1 }, { quiet: false })
  const manifest = (await busy('加载中', request))?.result?.[0]
  return manifest ?? void popup('无效的二维码,请确认该联单是否为【待出库】的联单')
}

async function scanDriver<T>(parse: (text: string) => T | null, isValid: (code: T) => unknown) {
  const text = await scan()
  if (text === null)
    return void toast('取消扫码')
  const code = parse(text)
  return code && isValid(code) ? code : void popup('无效的二维码,请扫描司机出示的联单二维码!')
}

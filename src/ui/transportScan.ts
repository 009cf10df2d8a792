import type { TransportCode } from '../records/scanned'
import { readTransportCode } from '../records/scanned'
import { popup, toast } from '../shell/layers'
import { scan } from './scan'

/** Scans the code that a driver shows for this manifest, and says whose vehicle it is. Any other code counts for nothing. */
export async function scanTransportCode(paperno: string): Promise<TransportCode | undefined> {
  const text = await scan().catch(() => '')
  if (text === null)
    return void toast('取消扫码')
  const code = readTransportCode(text)
  if (code?.paperno !== paperno)
    return void popup('无效的二维码,请扫描司机出示的联单二维码!')
  popup(`运输单位为${code.tranunitname ?? ''};运输车辆为${code.platenumber ?? ''}。`, { title: '扫码结果' })
  return code
}

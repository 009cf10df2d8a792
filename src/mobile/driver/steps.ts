import type { Manifest } from '../../records/manifest'
import { $apphttp, Stopped } from '../../shell/http'
import { busy, message, popup } from '../../shell/layers'
import { AppType, isEdition } from '../../shell/settings'
import { reportAgain } from '../../ui/nationalReport'

/** Reports the hand-over again. The national edition does so with the fill-in. */
export function reportHandOver(manifest: Manifest) {
  return reportAgain(manifest, isEdition(AppType.R37) ? 'cf' : 'gx', '重新报送联单出库成功！')
}

/** Ends a transport. A refusal is told, and ends the work. */
export async function finishOneTran(manifest: Manifest) {
  const { code, message: reason } = await busy('提交中...', $apphttp.request('/tranManifest/finishOneTran', 'post', manifest))
  if (code === '200')
    return
  if (code === '101' && isEdition(AppType.DUNMAR))
    message(reason)
  else
    popup(reason, { title: '结束运输失败！' })
  throw new Stopped(reason)
}

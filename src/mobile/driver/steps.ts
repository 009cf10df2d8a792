import type { Manifest } from '../../records/manifest'
import { $apphttp, Stopped } from '../../shell/http'
import { busy, message, popup } from '../../shell/layers'
import { AppType, isEdition } from '../../shell/settings'
import { confirmEnd } from '../../ui/manifest/confirmEnd'
import { followDriver, sendWay } from '../../ui/manifest/followDriver'
import { reportAgain } from '../../ui/manifest/nationalReport'

/** Reports the hand-over again. The national edition does so with the fill-in. */
export function reportHandOver(manifest: Manifest) {
  return reportAgain(manifest, isEdition(AppType.R37) ? 'cf' : 'gx', '重新报送联单出库成功！')
}

interface List {
  refresh: () => Promise<unknown>
}

/** After a failure only the server knows which steps were taken: his list is asked for again, and whether he is still under way. */
export function orAskAgain<T>(step: Promise<T>, list: List) {
  step.catch(() => {
    list.refresh()
    followDriver()
  })
  return step
}

/** Ends transports, when the server has their whole way. Gives the whole reply. */
export function finish(path: string, ended: unknown) {
  return busy('提交中...', async () => {
    await sendWay()
    return $apphttp.request(path, 'post', ended)
  })
}

/** Ends a transport, if the driver is sure. Otherwise the work ends, as it does with a refusal, which is told. */
export async function finishOneTran(manifest: Manifest, list: List) {
  if (!await confirmEnd(manifest))
    throw new Stopped('not sure')
  await orAskAgain(end(manifest), list)
}

async function end(manifest: Manifest) {
  const { code, message: reason } = await finish('/tranManifest/finishOneTran', manifest)
  if (code === '200')
    return
  if (code === '101' && isEdition(AppType.DUNMAR))
    message(reason)
  else
    popup(reason, { title: '结束运输失败！' })
  throw new Stopped(reason)
}

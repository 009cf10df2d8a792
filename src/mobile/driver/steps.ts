import type { Manifest } from '../../records/manifest'
import { $apphttp, HandledError } from '../../shell/http'
import { busy, message, popup } from '../../shell/layers'
import { AppType, isEdition } from '../../shell/settings'
import { confirmEnd } from '../../ui/manifest/confirmEnd'
import { sendRemainingPositions, syncDriverTracking } from '../../ui/manifest/driverTracking'
import { reportAgain } from '../../ui/manifest/nationalReport'

/** Reports the hand-over again. In the national edition it is part of the report of the fill-in, "cf". */
export function reportHandOver(manifest: Manifest) {
  return reportAgain(manifest, isEdition(AppType.R37) ? 'cf' : 'gx', '重新报送联单出库成功！')
}

interface List {
  refresh: () => Promise<unknown>
}

/** After a failure only the server knows which steps succeeded: reloads the list, and checks whether the driver is still under way. */
export function reloadOnFailure<T>(step: Promise<T>, list: List) {
  step.catch(() => {
    list.refresh()
    syncDriverTracking()
  })
  return step
}

/** Ends transports after sending the last positions of their route. Returns the whole response. */
export function requestEnd(path: string, data: unknown) {
  return busy('提交中...', async () => {
    await sendRemainingPositions()
    return $apphttp.request(path, 'post', data)
  })
}

/** Ends a transport if the driver confirms. Throws `HandledError` if they don't, or if the server refuses, which is shown to them. */
export async function endIfConfirmed(manifest: Manifest, list: List) {
  if (!await confirmEnd(manifest))
    throw new HandledError('not sure')
  await reloadOnFailure(end(manifest), list)
}

async function end(manifest: Manifest) {
  const { code, message: reason } = await requestEnd('/tranManifest/finishOneTran', manifest)
  if (code === '200')
    return
  if (code === '101' && isEdition(AppType.DUNMAR))
    message(reason)
  else
    popup(reason, { title: '结束运输失败！' })
  throw new HandledError(reason)
}

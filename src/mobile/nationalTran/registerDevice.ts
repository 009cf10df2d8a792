import { Device } from '@capacitor/device'
import { $locals } from '../../shell/locals'
import { fetchData } from '../../shell/send'
import { serverInfo } from '../../shell/settings'

/** Registers the phone with the location service once, before it sends positions. A failure is retried on the next visit. */
export async function registerDevice() {
  if ($locals.getObject('firstuser'))
    return
  const [{ model, platform, osVersion, manufacturer, isVirtual, webViewVersion }, { identifier }] = await Promise.all([Device.getInfo(), Device.getId()])
  const firstuser = { model, platform, uuid: identifier, version: osVersion, manufacturer, isVirtual: String(isVirtual), serial: 'unknown', webViewVersion }
  await fetchData(`${serverInfo.locationserver}/mobile/saveDeviceData`, 'post', new URLSearchParams(firstuser), { read: response => response.text() })
  $locals.setObject('firstuser', firstuser)
}

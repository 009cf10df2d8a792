import { openSettings } from '../../device/position'
import { isNativeApp } from '../../shell/isNativeApp'
import { confirm, message } from '../../shell/layers'

/** Tells why the camera or the position isn't available, and offers to open the phone's settings. */
export async function showDeviceError(device: '相机' | '位置信息', { name, message: reason }: Error) {
  if (name !== 'NotAllowedError')
    return void await message(device === '相机' ? '无法打开相机，请关闭其他正在使用相机的应用后重试。' : reason)
  if (!isNativeApp())
    return void await message(`没有使用${device}的权限，请在浏览器的网站设置中允许后重试。`)
  if (await confirm(`没有使用${device}的权限，请在手机设置中允许本应用使用${device}。`, { yes: '去设置' }))
    await openSettings()
}

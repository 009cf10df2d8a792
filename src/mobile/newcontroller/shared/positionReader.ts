import { currentPosition } from '../../../device/position'
import { showDeviceError } from '../../../ui/page/showDeviceError'

/**
 * Reads the phone's position each time it is called. The first failure is shown to the user,
 * but timeouts are ignored: the next reading may succeed.
 */
export function positionReader() {
  let hasShownError = false
  return (options?: Parameters<typeof currentPosition>[0]) => currentPosition(options).catch((error: Error) => {
    if (hasShownError || error.name === 'TimeoutError')
      return
    hasShownError = true
    showDeviceError('位置信息', error)
  })
}

import { currentPosition } from '../../../device/position'
import { showDeviceError } from '../../../ui/page/showDeviceError'

/**
 * Reads the phone's position each time it is called. The first failure is shown to the user,
 * but timeouts are ignored: the next reading may succeed.
 */
export function positionReader() {
  let isTold = false
  return (reading?: Parameters<typeof currentPosition>[0]) => currentPosition(reading).catch((error: Error) => {
    if (isTold || error.name === 'TimeoutError')
      return
    isTold = true
    showDeviceError('位置信息', error)
  })
}

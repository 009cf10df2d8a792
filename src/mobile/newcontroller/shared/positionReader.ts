import { currentPosition } from '../../../device/position'
import { tellFailure } from '../../../ui/page/tellFailure'

/**
 * Reads where the phone is, again and again. Nobody can follow one that tells no position:
 * its user hears of that once. One that is only slow will tell the next.
 */
export function positionReader() {
  let isTold = false
  return (reading?: Parameters<typeof currentPosition>[0]) => currentPosition(reading).catch((error: Error) => {
    if (isTold || error.name === 'TimeoutError')
      return
    isTold = true
    tellFailure('位置信息', error)
  })
}

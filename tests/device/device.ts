export { isTracking } from '../../src/device/phone'
export { currentPosition } from '../../src/device/position'
export { startTracking, stopTracking } from '../../src/device/tracking'

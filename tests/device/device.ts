export { currentPosition } from '../../src/device/position'
export { startTracking, stopTracking } from '../../src/device/tracking'

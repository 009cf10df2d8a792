import type { Call, RouteGroup } from '../../api'
import { table } from '../../db'
import { cars } from './transport'

/** The positioning devices of the vehicles; one of them is switched off at first. */
const positioningDevices = table(db => cars(db)
  .filter(({ gpsSign }) => gpsSign === '1')
  .map(({ platenumbe }) => ({ platenumbe, on: platenumbe !== '青A6K330' })))

/** Vehicles without a device pass. A device that is off fails once, after which the driver switches it on. */
function reportsPosition({ db, body }: Call) {
  const device = positioningDevices(db).find(({ platenumbe }) => platenumbe === body.plateNumber)
  if (!device)
    return cars(db).some(({ platenumbe }) => platenumbe === body.plateNumber)
  const { on } = device
  device.on = true
  return on
}

export const vehiclePositionRoutes: RouteGroup = (business) => {
  business.post('/gpsPointController/canOutBound', call => reportsPosition(call) ? '允许出库！' : 'GPS异常，不允许出库！')
  business.post('/gpsPointController/endOutBound', call => reportsPosition(call) ? '允许办结！' : 'GPS异常！')
}

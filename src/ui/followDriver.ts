import { startTracking, stopTracking } from '../device/tracking'
import { currentUser } from '../shell/session'
import { AppType, isEdition } from '../shell/settings'
import { manifestCount } from './manifestCount'

/**
 * Records the driver's way while he is under way, and no longer: a transport may also have been ended elsewhere.
 * Gives "lost" when his phone keeps the position to itself.
 */
export async function followDriver(): Promise<'followed' | 'lost' | undefined> {
  if (isEdition(AppType.BELMAR))
    return
  const { id: driveruserid, account: drivertel } = currentUser()
  // In one edition the phone follows only transports that leave the province.
  const crossing = isEdition(AppType.DUNMAR) ? { tranmanifesttype: 2 } : {}
  const count = await manifestCount({ role: 'sj', query: driveruserid, status: 3, ...crossing })
  if (count > 0)
    return await startTracking({ driveruserid, drivertel }) ? 'followed' : 'lost'
  if (count === 0)
    stopTracking()
}

import { isTracking } from '../../device/phone'
import { load } from '../../shell/load'
import { currentUser, hasRole } from '../../shell/session'
import { AppType, isEdition } from '../../shell/settings'
import { manifestCount } from './manifestCount'

type TrackingState = 'tracking' | 'noPosition' | undefined

const loadTracking = () => load(() => import('../../device/tracking'))
let lastCheckId = 0

/**
 * Tracks the driver while they have a transport under way, and stops otherwise: it may have been ended on another device.
 * Returns "noPosition" if the phone's position isn't available.
 */
export async function syncDriverTracking(): Promise<TrackingState> {
  if (isEdition(AppType.BELMAR))
    return
  const checkId = ++lastCheckId
  const { id } = currentUser()
  // During the request a transport may have started or ended, or another user may have signed in.
  const isCurrent = () => checkId === lastCheckId && id === currentUser().id
  // Other users may have no id, and the server would then count the transports of all drivers.
  const count = hasRole('sj') ? await countTracked(id) : 0
  if (!isCurrent())
    return
  if (count > 0)
    return startDriverTracking()
  if (!await isTracking())
    return
  const { trackedDriverId, stopTracking } = await loadTracking()
  const otherDriver = await trackedDriverId()
  const isOtherDriving = otherDriver && otherDriver !== id && await countTracked(otherDriver) > 0
  if (!isOtherDriving && isCurrent())
    stopTracking()
}

/** Starts tracking when a transport starts. The result of a check that is still running is ignored. */
export async function startDriverTracking(): Promise<TrackingState> {
  lastCheckId++
  const { id: driveruserid, account: drivertel } = currentUser()
  const { startTracking } = await loadTracking()
  return await startTracking({ driveruserid, drivertel }) ? 'tracking' : 'noPosition'
}

/** Sends the remaining positions before a transport ends, so that the server can then correct the complete track. */
export async function sendRemainingPositions() {
  if (navigator.onLine && await isTracking())
    await (await loadTracking()).sendPositions()
}

/** The number of a driver's current transports that the phone tracks. */
async function countTracked(driver: string) {
  const [all, untracked] = await Promise.all([manifestCount({ role: 'sj', query: driver, status: 3 }), countUntracked(driver)])
  return all - untracked
}

/** The number of a driver's current transports that the phone doesn't track: in one edition, those within the province. */
export async function countUntracked(driver: string) {
  return isEdition(AppType.DUNMAR) ? manifestCount({ role: 'sj', query: driver, status: 3, tranmanifesttype: 1 }) : 0
}

import { isTracking } from '../../device/phone'
import { load } from '../../shell/load'
import { currentUser, hasRole } from '../../shell/session'
import { AppType, isEdition } from '../../shell/settings'
import { manifestCount } from './manifestCount'

type TrackingState = 'followed' | 'lost' | undefined

const tracking = () => load(() => import('../../device/tracking'))
let questions = 0

/**
 * Tracks the driver while they have a transport under way, and stops otherwise: it may have been ended on another device.
 * Returns "lost" if the phone doesn't give access to its position.
 */
export async function syncDriverTracking(): Promise<TrackingState> {
  if (isEdition(AppType.BELMAR))
    return
  const mine = ++questions
  const { id } = currentUser()
  // During the request a transport may have started or ended, or another user may have signed in.
  const isStillAsked = () => mine === questions && id === currentUser().id
  // Other users may have no id, and the server would then count the transports of all drivers.
  const count = hasRole('sj') ? await countTracked(id) : 0
  if (!isStillAsked())
    return
  if (count > 0)
    return startDriverTracking()
  if (!await isTracking())
    return
  const { trackedDriverId, stopTracking } = await tracking()
  const other = await trackedDriverId()
  const isOtherUnderWay = other && other !== id && await countTracked(other) > 0
  if (!isOtherUnderWay && isStillAsked())
    stopTracking()
}

/** Starts tracking when a transport starts. The result of a check that is still running is ignored. */
export async function startDriverTracking(): Promise<TrackingState> {
  questions++
  const { id: driveruserid, account: drivertel } = currentUser()
  const { startTracking } = await tracking()
  return await startTracking({ driveruserid, drivertel }) ? 'followed' : 'lost'
}

/** Sends the remaining positions before a transport ends, so that the server can then correct the complete track. */
export async function sendRemainingPositions() {
  if (navigator.onLine && await isTracking())
    await (await tracking()).sendPositions()
}

/** The number of a driver's current transports that the phone tracks. In one edition it doesn't track those within the province. */
async function countTracked(driver: string) {
  const driving = { role: 'sj', query: driver, status: 3 }
  const [all, unfollowed] = await Promise.all([
    manifestCount(driving),
    isEdition(AppType.DUNMAR) ? manifestCount({ ...driving, tranmanifesttype: 1 }) : 0,
  ])
  return all - unfollowed
}

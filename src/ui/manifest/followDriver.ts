import { isTracking } from '../../device/phone'
import { load } from '../../shell/load'
import { currentUser, hasRole } from '../../shell/session'
import { AppType, isEdition } from '../../shell/settings'
import { manifestCount } from './manifestCount'

type Followed = 'followed' | 'lost' | undefined

const tracking = () => load(() => import('../../device/tracking'))
let questions = 0

/**
 * Records the driver's way while he is under way, and no longer: a transport may also have been ended elsewhere.
 * Gives "lost" when his phone keeps the position to itself.
 */
export async function followDriver(): Promise<Followed> {
  if (isEdition(AppType.BELMAR))
    return
  const mine = ++questions
  const { id } = currentUser()
  // Meanwhile he may have set out or arrived, or another user may have signed in.
  const isStillAsked = () => mine === questions && id === currentUser().id
  // Not everybody has an id: without one all drivers would be counted.
  const count = hasRole('sj') ? await countFollowed(id) : 0
  if (!isStillAsked())
    return
  if (count > 0)
    return followOn()
  if (!await isTracking())
    return
  const { trackedDriver, stopTracking } = await tracking()
  const other = await trackedDriver()
  const isOtherUnderWay = other && other !== id && await countFollowed(other) > 0
  if (!isOtherUnderWay && isStillAsked())
    stopTracking()
}

/** From the start of a transport on he is followed, whatever an earlier question is still answered. */
export async function followOn(): Promise<Followed> {
  questions++
  const { id: driveruserid, account: drivertel } = currentUser()
  const { startTracking } = await tracking()
  return await startTracking({ driveruserid, drivertel }) ? 'followed' : 'lost'
}

/** Before a transport ends, the server gets what it lacks of the way, and can correct the whole of it. */
export async function sendWay() {
  if (navigator.onLine && await isTracking())
    await (await tracking()).sendPositions()
}

/** A driver's transports that the phone follows: in one edition only those within the province go without it. */
async function countFollowed(driver: string) {
  const driving = { role: 'sj', query: driver, status: 3 }
  const [all, unfollowed] = await Promise.all([
    manifestCount(driving),
    isEdition(AppType.DUNMAR) ? manifestCount({ ...driving, tranmanifesttype: 1 }) : 0,
  ])
  return all - unfollowed
}

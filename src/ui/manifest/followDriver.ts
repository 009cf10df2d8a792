import { isTracking } from '../../device/phone'
import { load } from '../../shell/load'
import { currentUser } from '../../shell/session'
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
  const count = await countFollowed()
  // Meanwhile he may have set out or arrived.
  if (mine === questions)
    return count > 0 ? followOn() : leaveDriver()
}

/** From the start of a transport on he is followed, whatever an earlier question is still answered. */
export async function followOn(): Promise<Followed> {
  questions++
  const { id: driveruserid, account: drivertel } = currentUser()
  const { startTracking } = await tracking()
  return await startTracking({ driveruserid, drivertel }) ? 'followed' : 'lost'
}

export async function leaveDriver(): Promise<undefined> {
  questions++
  if (await isTracking())
    (await tracking()).stopTracking()
}

/** Before a transport ends, the server gets what it lacks of the way, and can correct the whole of it. */
export async function sendWay() {
  if (navigator.onLine && await isTracking())
    await (await tracking()).sendPositions()
}

/** His transports that the phone follows: in one edition only those within the province go without it. */
async function countFollowed() {
  const driving = { role: 'sj', query: currentUser().id, status: 3 }
  const [all, unfollowed] = await Promise.all([
    manifestCount(driving),
    isEdition(AppType.DUNMAR) ? manifestCount({ ...driving, tranmanifesttype: 1 }) : 0,
  ])
  return all - unfollowed
}

import type { Place } from '../../../device/position'
import { currentPosition } from '../../../device/position'
import { tellFailure } from '../../../ui/page/tellFailure'
import { failed, request } from '../shared/http'
import { session } from '../shared/session'

interface Manner {
  /** Milliseconds that a position may take, and that one may be old. */
  timeout: number
  maximumAge: number
  radius: string | number
}

const every = 10_000

let timer: ReturnType<typeof setInterval> | undefined
let last: Place | undefined

export function stopPositions() {
  clearInterval(timer)
  timer = undefined
}

/** The last known place, where the phone can't tell a new one. */
export async function placeNow({ timeout, maximumAge }: Pick<Manner, 'timeout' | 'maximumAge'>) {
  last = await currentPosition({ timeout, maximumAge }).catch(() => last)
  return last
}

/**
 * Tells the server where the driver is, whatever screen is shown, as long as he has a transport under way.
 * It goes on for him after he has signed out.
 */
export function reportPositions({ radius, ...reading }: Manner) {
  const { token, UserParm: { userAccount } } = session
  const ask = <T>(operation: string, body: object = {}) => request<T>(`/TransportDWdaiqueren/${operation}`, { userAccount, ...body }, token)
  let isTold = false

  stopPositions()
  const mine = setInterval(() => report().catch(endWithSession), every)
  timer = mine

  /** The last transport may also have ended elsewhere. */
  async function isUnderWay() {
    const count = await ask('getNavigationPaperCount')
    if (Number(count) === 0)
      clearInterval(mine)
    return timer === mine && Number(count) > 0
  }

  async function report() {
    if (!await isUnderWay())
      return
    const place = await currentPosition(reading).catch(tellOnce)
    if (!place || !await isUnderWay())
      return
    last = place
    // A transport may have ended since the last position.
    const paperno = await firstInTransport()
    await ask('getTransferPoint', { latitude: place.latitude, longitude: place.longitude, radius, paperno, overPoint: '0' })
  }

  async function firstInTransport() {
    const { aaData } = await ask<{ aaData: { zyldbh: string }[] | null }>('getNavigationPaperList', { currentpage: 1, limitcount: 1 })
    return aaData?.[0]?.zyldbh
  }

  /** Nobody follows a phone that gives no positions. One that is only slow will give the next. */
  function tellOnce(error: Error) {
    if (!isTold && error.name !== 'TimeoutError') {
      isTold = true
      tellFailure('位置信息', error)
    }
  }

  /** A lost connection may come back; a session doesn't. */
  function endWithSession(error: Error & { status?: number }) {
    if (error.status !== 401)
      return
    clearInterval(mine)
    failed(error, token)
  }
}

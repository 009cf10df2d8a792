import type { Coordinates } from '../../../device/position'
import { currentPosition } from '../../../device/position'
import { is } from '../../../records/codes'
import { handleFailure, request } from '../shared/http'
import { positionReader } from '../shared/positionReader'
import { session, tokenReader } from '../shared/session'

interface ReadingOptions {
  /** Milliseconds that reading a position may take, and that a cached one may be old. */
  timeout: number
  maximumAge: number
  radius: string | number
}

const every = 10_000

let timer: ReturnType<typeof setInterval> | undefined
let last: Coordinates | undefined

export function stopPositionReports() {
  clearInterval(timer)
  timer = undefined
}

/** The current position, or the last known one if it can't be read. */
export async function latestPosition({ timeout, maximumAge }: Pick<ReadingOptions, 'timeout' | 'maximumAge'>) {
  last = await currentPosition({ timeout, maximumAge }).catch(() => last)
  return last
}

/**
 * Reports the driver's position to the server as long as they have a transport under way,
 * whatever screen is shown and even after they have signed out.
 */
export function reportPositions({ radius, ...reading }: ReadingOptions) {
  const { userAccount } = session.UserParm
  const token = tokenReader()
  const readPosition = positionReader()
  /** The token of an expired session: reports resume with the driver's next one. */
  let ended = ''

  stopPositionReports()
  const mine = setInterval(() => token() === ended || report().catch(() => {}), every)
  timer = mine

  /** Reports go on after a lost connection, but stop when the session has expired. */
  function ask<T>(operation: string, body: object = {}) {
    const used = token()
    return request<T>(`/TransportDWdaiqueren/${operation}`, { userAccount, ...body }, used).catch((error) => {
      if (error.status !== 401)
        throw error
      ended = used
      return handleFailure(error, used)
    })
  }

  /** Ends the reports when no transport is left: the last one may have been ended elsewhere. */
  async function isUnderWay() {
    const count = await ask('getNavigationPaperCount')
    if (is(count, 0))
      clearInterval(mine)
    return timer === mine && Number(count) > 0
  }

  async function report() {
    if (!await isUnderWay())
      return
    const place = await readPosition(reading)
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
}

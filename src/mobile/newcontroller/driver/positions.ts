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

const reportInterval = 10_000

let timer: ReturnType<typeof setInterval> | undefined
let lastPosition: Coordinates | undefined

export function stopPositionReports() {
  clearInterval(timer)
  timer = undefined
}

/** The current position, or the last known one if it can't be read. */
export async function latestPosition({ timeout, maximumAge }: Pick<ReadingOptions, 'timeout' | 'maximumAge'>) {
  lastPosition = await currentPosition({ timeout, maximumAge }).catch(() => lastPosition)
  return lastPosition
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
  let expiredToken = ''

  stopPositionReports()
  const ownTimer = setInterval(() => token() === expiredToken || report().catch(() => {}), reportInterval)
  timer = ownTimer

  /** Reports go on after a lost connection, but stop when the session has expired. */
  function send<T>(operation: string, body: object = {}) {
    const usedToken = token()
    return request<T>(`/TransportDWdaiqueren/${operation}`, { userAccount, ...body }, usedToken).catch((error) => {
      if (error.status !== 401)
        throw error
      expiredToken = usedToken
      return handleFailure(error, usedToken)
    })
  }

  /** Ends the reports when no transport is left: the last one may have been ended elsewhere. */
  async function isUnderWay() {
    const count = await send('getNavigationPaperCount')
    if (is(count, 0))
      clearInterval(ownTimer)
    return timer === ownTimer && Number(count) > 0
  }

  async function report() {
    if (!await isUnderWay())
      return
    const position = await readPosition(reading)
    if (!position || !await isUnderWay())
      return
    lastPosition = position
    // A transport may have ended since the last position.
    const paperno = await firstInTransport()
    await send('getTransferPoint', { latitude: position.latitude, longitude: position.longitude, radius, paperno, overPoint: '0' })
  }

  async function firstInTransport() {
    const { aaData } = await send<{ aaData: { zyldbh: string }[] | null }>('getNavigationPaperList', { currentpage: 1, limitcount: 1 })
    return aaData?.[0]?.zyldbh
  }
}

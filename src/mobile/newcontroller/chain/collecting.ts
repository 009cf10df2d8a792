import { currentPosition } from '../../../device/position'
import { request } from '../shared/http'
import { session } from '../shared/session'

const everyTick = 5_000
/** Ticks from one sending to the next. */
export const usualTicks = 36

/** How to end the collecting for each manifest that is under way. */
const running = new Map<string, () => void>()

/**
 * Collects where the phone is until the transport of a manifest ends, whatever screen is shown.
 * It goes on for whoever began it, after he has signed out too.
 */
export function startCollecting(zyldbh: string, ticks = usualTicks) {
  if (running.has(zyldbh))
    return
  const { token } = session
  const coordsParam: string[] = []
  let times = 1
  let isEnded = false
  let isSending = false

  async function read() {
    const entries = await currentPosition().then(coords => [JSON.stringify(coords), ' '], () => [''])
    coordsParam.push(...entries)
  }

  /** What isn't answered goes out again with what has come since; what is refused won't be taken later either. */
  async function send() {
    const { length } = coordsParam
    if (isSending || !length)
      return
    isSending = true
    const forget = () => coordsParam.splice(0, length)
    await request('/coords/insertCoords', { zyldbh, coordsParam: [...coordsParam] }, token)
      .then(forget, ({ status = 0 }) => status >= 400 && status < 500 && forget())
    isSending = false
  }

  async function tick() {
    if (!isEnded)
      return times++ % ticks ? read() : send()
    await send()
    if (!coordsParam.length)
      clearInterval(timer)
  }

  const timer = setInterval(tick, everyTick)
  running.set(zyldbh, () => {
    isEnded = true
    tick()
  })
}

/** Takes no more positions, and sends those that wait. */
export function stopCollecting(zyldbh: string) {
  running.get(zyldbh)?.()
  running.delete(zyldbh)
}

import { request } from '../shared/http'
import { positionReader } from '../shared/positionReader'
import { lastingToken } from '../shared/session'

const everyTick = 5_000
/** Ticks from one sending to the next, unless the server tells another number. With fewer than two there would be nothing to send. */
const usualTicks = 36

/** Transports whose start this phone has asked for, with their ticks. */
const asked = new Map<string, number>()

/** How to end the collecting for each manifest that is under way. */
const running = new Map<string, () => void>()

/** Comes before the start is asked for: its answer may be lost. */
export function expectStart(zyldbh: string, times?: number | string) {
  const ticks = Number(times)
  asked.set(zyldbh, Number.isInteger(ticks) && ticks > 1 ? ticks : usualTicks)
}

/** Collects where the phone is from the start of a transport to its end, however it hears of them. */
export function followStage(zyldbh: string, appflag: number) {
  if (appflag === 3 && asked.has(zyldbh))
    startCollecting(zyldbh, asked.get(zyldbh)!)
  if (appflag > 3)
    stopCollecting(zyldbh)
}

/** It goes on whatever screen is shown, and for whoever began it, after he has signed out too. */
function startCollecting(zyldbh: string, ticks: number) {
  if (running.has(zyldbh))
    return
  const token = lastingToken()
  const readPosition = positionReader()
  const coordsParam: string[] = []
  let times = 1
  let isEnded = false
  let isSending = false

  async function read() {
    const coords = await readPosition()
    coordsParam.push(...coords ? [JSON.stringify(coords), ' '] : [''])
  }

  /** What isn't answered goes out again with what has come since. What is refused won't be taken later either, unless a new sign-in is to come. */
  async function send() {
    const { length } = coordsParam
    if (isSending || !length)
      return
    isSending = true
    const forget = () => coordsParam.splice(0, length)
    const isFinal = (status: number) => status === 401 ? isEnded : status >= 400 && status < 500
    await request('/coords/insertCoords', { zyldbh, coordsParam: [...coordsParam] }, token())
      .then(forget, ({ status = 0 }) => isFinal(status) && forget())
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
function stopCollecting(zyldbh: string) {
  asked.delete(zyldbh)
  running.get(zyldbh)?.()
  running.delete(zyldbh)
}

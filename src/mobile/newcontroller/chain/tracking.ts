import { request } from '../shared/http'
import { positionReader } from '../shared/positionReader'
import { tokenReader } from '../shared/session'

const tickInterval = 5_000
/** Ticks from one upload to the next, unless the server sets another number. Only the ticks in between read a position, so it must be at least 2. */
const defaultTicks = 36

/** Manifests whose transport was started from this phone, with their ticks. */
const ticksByManifest = new Map<string, number>()

/** For each manifest under way, the function that ends its tracking. */
const stopFunctions = new Map<string, () => void>()

/** To be called before the start is requested, because the response may be lost. */
export function prepareTracking(zyldbh: string, ticksPerUpload?: number | string) {
  const ticks = Number(ticksPerUpload)
  ticksByManifest.set(zyldbh, Number.isInteger(ticks) && ticks > 1 ? ticks : defaultTicks)
}

/** Starts or ends collecting the phone's positions. To be called whenever the app learns of a manifest's stage. */
export function updateTracking(zyldbh: string, appflag: number) {
  if (appflag === 3 && ticksByManifest.has(zyldbh))
    startTracking(zyldbh, ticksByManifest.get(zyldbh)!)
  if (appflag > 3)
    stopTracking(zyldbh)
}

/** Continues on every screen, and even after the user has signed out. */
function startTracking(zyldbh: string, ticks: number) {
  if (stopFunctions.has(zyldbh))
    return
  const token = tokenReader()
  const readPosition = positionReader()
  const coordsParam: string[] = []
  let tickCount = 1
  let isEnded = false
  let isSending = false

  async function read() {
    const coords = await readPosition()
    coordsParam.push(...coords ? [JSON.stringify(coords), ' '] : [''])
  }

  /** Positions without a response are sent again with the next ones; refused ones are dropped. If the session has expired, they are kept until the transport ends. */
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
      return tickCount++ % ticks ? read() : send()
    await send()
    if (!coordsParam.length)
      clearInterval(timer)
  }

  const timer = setInterval(tick, tickInterval)
  stopFunctions.set(zyldbh, () => {
    isEnded = true
    tick()
  })
}

/** Reads no more positions, and sends the remaining ones. */
function stopTracking(zyldbh: string) {
  ticksByManifest.delete(zyldbh)
  stopFunctions.get(zyldbh)?.()
  stopFunctions.delete(zyldbh)
}

import { LostConnection, send } from '../shell/http'
import { $locals } from '../shell/locals'

interface Letter {
  record: object
  since: number
}

const key = 'outbox'
const pause = 30_000
const longestWait = 3 * 24 * 3600_000

/** A server that answers so will never take the record. */
const refusals = [400, 413, 422]

/** What waits to be sent, by address, oldest first. It outlives the app. */
const waiting = () => $locals.getObject<Record<string, Letter[]>>(key) ?? {}

const sending = new Map<string, Promise<void>>()

export function put(address: string, record: object) {
  keep(address, [...waiting()[address] ?? [], { record, since: Date.now() }])
  sendWaiting(address)
}

/** Sends one record after the other until none is left; without a network it waits for it. */
export function sendWaiting(address: string) {
  if (!sending.has(address))
    sending.set(address, sendAll(address).finally(() => sending.delete(address)))
  return sending.get(address)!
}

/** Sends what an earlier run of the app left. */
export const sendLeftovers = () => Object.keys(waiting()).forEach(sendWaiting)

async function sendAll(address: string) {
  for (let letters = waiting()[address]; letters; letters = waiting()[address]) {
    const [{ record, since }] = letters
    if (Date.now() - since > longestWait || await isAnswered(address, record))
      keep(address, waiting()[address].slice(1))
    else
      await networkBack()
  }
}

/** A record that the server refuses is not sent again. */
async function isAnswered(address: string, record: object) {
  try {
    await send(address, 'post', record)
    return true
  }
  catch (error) {
    return error instanceof LostConnection && refusals.includes(error.status!)
  }
}

function keep(address: string, letters: Letter[]) {
  const { [address]: _, ...others } = waiting()
  $locals.setObject(key, letters.length ? { ...others, [address]: letters } : others)
}

function networkBack() {
  return new Promise<void>((resolve) => {
    const goOn = () => {
      clearTimeout(timer)
      removeEventListener('online', goOn)
      resolve()
    }
    const timer = setTimeout(goOn, pause)
    addEventListener('online', goOn)
  })
}

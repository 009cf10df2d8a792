import { createStore, del, entries, set } from 'idb-keyval'
import { fetchData, jsonOrNothing, RequestError } from '../shell/send'

type Id = [since: number, count: number]

interface Letter {
  id: Id
  address: string
  record: object
  /** How often the server responded without accepting the record. */
  refusals: number
  /** Skipped until the next round, so that it doesn't block the others. */
  isAside: boolean
}

const pause = 30_000
const maxRefusals = 3
const retryInterval = 10 * 60_000
const maxAge = 3 * 24 * 3600_000

/** Keeps the letters even if the app is closed or killed. */
const store = createStore('outbox', 'letters')
const letters: Letter[] = []
const loaded = entries<Id, Pick<Letter, 'address' | 'record'>>(store)
  .then(found => letters.unshift(...found.map(([id, letter]) => newLetter(id, letter))))
  .catch(() => {})

const sending = new Map<string, Promise<void>>()
const pauses = new Set<() => void>()
let count = 0

setInterval(flushOutbox, retryInterval)

const newLetter = (id: Id, letter: Pick<Letter, 'address' | 'record'>): Letter => ({ id, ...letter, refusals: 0, isAside: false })

export function enqueue(address: string, record: object) {
  const letter = newLetter([Date.now(), ++count], { address, record })
  letters.push(letter)
  // If the phone's storage is full, the letter is only kept in memory.
  set(letter.id, { address, record }, store).catch(() => {})
  sendQueued(address)
}

/** Sends the records for an address one by one until each is accepted or set aside. Without a network, it waits until there is one. */
export function sendQueued(address: string) {
  if (!sending.has(address))
    sending.set(address, sendAll(address).finally(() => sending.delete(address)))
  return sending.get(address)!
}

/** Sends all records now, including those that were set aside, wait for a retry or are left from an earlier run of the app. */
export async function flushOutbox() {
  await loaded
  letters.forEach(letter => letter.isAside = false)
  pauses.forEach(end => end())
  await Promise.all([...new Set(letters.map(({ address }) => address))].map(sendQueued))
}

async function sendAll(address: string) {
  await loaded
  const next = () => letters.find(letter => letter.address === address && !letter.isAside)
  for (let letter = next(); letter; letter = next()) {
    if (Date.now() - letter.id[0] > maxAge || await trySend(letter))
      await removeLetter(letter)
    else if (letter.refusals < maxRefusals)
      await waitForRetry()
    else
      letter.isAside = true
  }
}

async function trySend(letter: Letter) {
  try {
    const reply = await fetchData<{ code?: string | number } | null>(letter.address, 'post', letter.record, { read: jsonOrNothing })
    // Not every service that takes positions answers with a code.
    if (String(reply?.code ?? 200) === '200')
      return true
    letter.refusals++
  }
  catch (error) {
    if (error instanceof RequestError && error.status)
      letter.refusals++
  }
  return false
}

async function removeLetter(letter: Letter) {
  letters.splice(letters.indexOf(letter), 1)
  await del(letter.id, store).catch(() => {})
}

function waitForRetry() {
  return new Promise<void>((resolve) => {
    const endPause = () => {
      clearTimeout(timer)
      removeEventListener('online', endPause)
      pauses.delete(endPause)
      resolve()
    }
    const timer = setTimeout(endPause, pause)
    addEventListener('online', endPause)
    pauses.add(endPause)
  })
}

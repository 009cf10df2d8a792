import { createStore, del, entries, set } from 'idb-keyval'
import { fetchData, jsonOrNothing, RequestError } from '../shell/send'

type Id = [queuedAt: number, count: number]

interface QueuedRequest {
  id: Id
  address: string
  record: object
  /** How often the server responded without accepting the record. */
  refusals: number
  /** Skipped until the next `flushOutbox`, so that it doesn't block the others. */
  isPostponed: boolean
}

const retryDelay = 30_000
const maxRefusals = 3
const flushInterval = 10 * 60_000
const maxAge = 3 * 24 * 3600_000

/** Keeps the queue even if the app is closed or killed. The name "letters" must stay, or an update of the app would lose the queued requests. */
const store = createStore('outbox', 'letters')
const queue: QueuedRequest[] = []
const loaded = entries<Id, Pick<QueuedRequest, 'address' | 'record'>>(store)
  .then(found => queue.unshift(...found.map(([id, request]) => newRequest(id, request))))
  .catch(() => {})

const sending = new Map<string, Promise<void>>()
const pendingRetries = new Set<() => void>()
let count = 0

setInterval(flushOutbox, flushInterval)

const newRequest = (id: Id, request: Pick<QueuedRequest, 'address' | 'record'>): QueuedRequest => ({ id, ...request, refusals: 0, isPostponed: false })

export function enqueue(address: string, record: object) {
  const request = newRequest([Date.now(), ++count], { address, record })
  queue.push(request)
  // If the phone's storage is full, the request is only kept in memory.
  set(request.id, { address, record }, store).catch(() => {})
  sendQueued(address)
}

/** Sends the records for an address one by one until each is accepted or postponed. Without a network, it waits until there is one. */
export function sendQueued(address: string) {
  if (!sending.has(address))
    sending.set(address, sendAll(address).finally(() => sending.delete(address)))
  return sending.get(address)!
}

/** Sends all records now, including those that were postponed, wait for a retry or are left from an earlier run of the app. */
export async function flushOutbox() {
  await loaded
  queue.forEach(request => request.isPostponed = false)
  pendingRetries.forEach(retryNow => retryNow())
  await Promise.all([...new Set(queue.map(({ address }) => address))].map(sendQueued))
}

async function sendAll(address: string) {
  await loaded
  const next = () => queue.find(request => request.address === address && !request.isPostponed)
  for (let request = next(); request; request = next()) {
    if (Date.now() - request.id[0] > maxAge || await trySend(request))
      await removeFromQueue(request)
    else if (request.refusals < maxRefusals)
      await waitForRetry()
    else
      request.isPostponed = true
  }
}

async function trySend(request: QueuedRequest) {
  try {
    const reply = await fetchData<{ code?: string | number } | null>(request.address, 'post', request.record, { read: jsonOrNothing })
    // Not every service that takes positions answers with a code.
    if (String(reply?.code ?? 200) === '200')
      return true
    request.refusals++
  }
  catch (error) {
    if (error instanceof RequestError && error.status)
      request.refusals++
  }
  return false
}

async function removeFromQueue(request: QueuedRequest) {
  queue.splice(queue.indexOf(request), 1)
  await del(request.id, store).catch(() => {})
}

function waitForRetry() {
  return new Promise<void>((resolve) => {
    const retryNow = () => {
      clearTimeout(timer)
      removeEventListener('online', retryNow)
      pendingRetries.delete(retryNow)
      resolve()
    }
    const timer = setTimeout(retryNow, retryDelay)
    addEventListener('online', retryNow)
    pendingRetries.add(retryNow)
  })
}

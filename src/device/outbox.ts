import { createStore, del, entries, set } from 'idb-keyval'
import { ask, jsonOrNothing, LostConnection } from '../shell/send'

type Id = [since: number, count: number]

interface Letter {
  id: Id
  address: string
  record: object
  /** How often a server had it and did not take it. */
  refusals: number
  /** Lets the others pass, until its next turn. */
  isAside: boolean
}

const pause = 30_000
const fewTries = 3
const nextTurn = 10 * 60_000
const longestWait = 3 * 24 * 3600_000

/** The letters outlive the app, also one that is killed. */
const store = createStore('outbox', 'letters')
const letters: Letter[] = []
const loaded = entries<Id, Pick<Letter, 'address' | 'record'>>(store)
  .then(found => letters.unshift(...found.map(([id, letter]) => newLetter(id, letter))))
  .catch(() => {})

const sending = new Map<string, Promise<void>>()
const pauses = new Set<() => void>()
let count = 0

setInterval(sendLeftovers, nextTurn)

const newLetter = (id: Id, letter: Pick<Letter, 'address' | 'record'>): Letter => ({ id, ...letter, refusals: 0, isAside: false })

export function put(address: string, record: object) {
  const letter = newLetter([Date.now(), ++count], { address, record })
  letters.push(letter)
  // On a full phone, letters wait in the app alone.
  set(letter.id, { address, record }, store).catch(() => {})
  sendWaiting(address)
}

/** Sends one record after the other, until each was taken or set aside; without a network it waits for it. */
export function sendWaiting(address: string) {
  if (!sending.has(address))
    sending.set(address, sendAll(address).finally(() => sending.delete(address)))
  return sending.get(address)!
}

/** Sends at once also what was set aside or waits for its next try, and what an earlier run of the app left. */
export async function sendLeftovers() {
  await loaded
  letters.forEach(letter => letter.isAside = false)
  pauses.forEach(end => end())
  await Promise.all([...new Set(letters.map(({ address }) => address))].map(sendWaiting))
}

async function sendAll(address: string) {
  await loaded
  const next = () => letters.find(letter => letter.address === address && !letter.isAside)
  for (let letter = next(); letter; letter = next()) {
    if (Date.now() - letter.id[0] > longestWait || await isTaken(letter))
      await forget(letter)
    else if (letter.refusals < fewTries)
      await networkBack()
    else
      letter.isAside = true
  }
}

async function isTaken(letter: Letter) {
  try {
    const reply = await ask<{ code?: string | number } | null>(letter.address, 'post', letter.record, { read: jsonOrNothing })
    // Not every service that takes positions answers with a code.
    if (String(reply?.code ?? 200) === '200')
      return true
    letter.refusals++
  }
  catch (error) {
    if (error instanceof LostConnection && error.status)
      letter.refusals++
  }
  return false
}

async function forget(letter: Letter) {
  letters.splice(letters.indexOf(letter), 1)
  await del(letter.id, store).catch(() => {})
}

function networkBack() {
  return new Promise<void>((resolve) => {
    const goOn = () => {
      clearTimeout(timer)
      removeEventListener('online', goOn)
      pauses.delete(goOn)
      resolve()
    }
    const timer = setTimeout(goOn, pause)
    addEventListener('online', goOn)
    pauses.add(goOn)
  })
}

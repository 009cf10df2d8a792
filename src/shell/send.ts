/** No reply came, or none that a server application gives. */
export class LostConnection extends Error {
  constructor(message: string, readonly status?: number) {
    super(message)
  }
}

/** What both servers answer. "200" is success, "100" an expired sign-in, "101" a result that needs no message. */
export interface Reply<T = any> {
  code: string
  message: string
  data: T
}

/** Why a request was refused. A success that lacks its data has no reason, whatever its text says. */
export const refusalOf = ({ code, message }: Reply) => code === '200' ? '' : message

interface Manner<T> {
  headers?: Record<string, string>
  /** For a service that answers otherwise than in JSON: `response => response.text()`. */
  read?: (response: Response) => Promise<T>
}

/** For a service that may also answer with nothing at all. */
export async function jsonOrNothing(response: Response) {
  const text = await response.text()
  return text ? JSON.parse(text) : null
}

const patience = 60_000
/** Phones tell no progress of what they send, and a weak line takes minutes for a photo. */
const patienceWithFiles = 5 * 60_000

/** Questions without an answer yet. */
const underWay = new Set<string>()

/** Asks any service and gives what it answers. A record that goes as `new URLSearchParams(record)` is sent as a form. */
export async function ask<T = any>(address: string, method = 'get', data?: unknown, { headers = {}, read = response => response.json() }: Manner<T> = {}): Promise<T> {
  const isForm = data instanceof FormData || data instanceof URLSearchParams
  const isGet = method.toLowerCase() === 'get'
  const type = isGet ? 'application/x-www-form-urlencoded' : 'application/json;charset=utf-8'
  // A browser lets a question wait up to 20 seconds while the same one hangs, but not past its cache. There it asks servers on another address for leave each time.
  const cache = isGet && underWay.has(address) ? 'no-store' : 'default'
  if (cache === 'default')
    underWay.add(address)
  try {
    return await inTime(data instanceof FormData ? patienceWithFiles : patience, async (signal) => {
      const response = await fetch(address, {
        method: method.toUpperCase(),
        headers: { ...isForm ? {} : { 'Content-Type': type }, ...headers },
        body: isForm ? data : bodyOf(method.toLowerCase(), data),
        signal,
        cache,
      })
      if (!response.ok)
        throw new LostConnection(response.statusText, response.status)
      return read(response).catch(error => Promise.reject(new LostConnection(String(error), response.status)))
    })
  }
  catch (error) {
    throw error instanceof LostConnection ? error : new LostConnection(String(error))
  }
  finally {
    if (cache === 'default')
      underWay.delete(address)
  }
}

/** Sends a request as it is to a service that answers like the two APIs, and gives the reply, whatever its code. */
export async function send<T = any>(address: string, method = 'get', data?: unknown, headers: Record<string, string> = {}): Promise<Reply<T>> {
  const reply = await ask(address, method, data, { headers })
  return { ...reply, code: String(reply?.code ?? ''), message: reply?.message ?? '', data: reply?.data ?? null }
}

function bodyOf(method: string, data: unknown) {
  if (method === 'get' || (method === 'delete' && data === undefined))
    return undefined
  return typeof data === 'string' ? data : JSON.stringify(data ?? {})
}

/** On the phone requests go past the web view, and there the signal alone ends nothing. */
export function inTime<T>(ms: number, request: (signal: AbortSignal) => Promise<T>) {
  const controller = new AbortController()
  let timer: ReturnType<typeof setTimeout>
  const end = new Promise<never>((_, reject) => timer = setTimeout(() => {
    reject(new LostConnection('no answer in time'))
    controller.abort()
  }, ms))
  return Promise.race([request(controller.signal), end]).finally(() => clearTimeout(timer))
}

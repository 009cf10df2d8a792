/** No usable response: none arrived, or only an HTTP error or invalid JSON. */
export class RequestError extends Error {
  constructor(message: string, readonly status?: number) {
    super(message)
  }
}

/** What both servers answer. "200" is success, "100" an expired sign-in, "101" a refusal that is usually shown only after a save. */
export interface Reply<T = unknown> {
  code: string
  message: string
  data: T
}

/** Why a request was refused. Empty for code "200" whatever the message says, even if the data is missing. */
export const refusalOf = ({ code, message }: Reply) => code === '200' ? '' : message

interface RequestOptions<T> {
  headers?: Record<string, string>
  /** For a service that doesn't answer in JSON: `response => response.text()`. */
  read?: (response: Response) => Promise<T>
}

/** For a service that may also send an empty response. */
export async function jsonOrNothing(response: Response) {
  const text = await response.text()
  return text ? JSON.parse(text) : null
}

const requestTimeout = 60_000
/** Phones report no upload progress, and a photo can take minutes on a weak connection. */
const uploadTimeout = 5 * 60_000

/** The addresses of requests in progress. */
const pendingRequests = new Set<string>()

/** Sends a request to any service and returns its response. To send a record as a form, pass `new URLSearchParams(record)`. */
export async function fetchData<T>(address: string, method = 'get', data?: unknown, { headers = {}, read = response => response.json() }: RequestOptions<T> = {}): Promise<T> {
  const isForm = data instanceof FormData || data instanceof URLSearchParams
  const isGet = method.toLowerCase() === 'get'
  const contentType = isGet ? 'application/x-www-form-urlencoded' : 'application/json;charset=utf-8'
  // While a request hangs, browsers hold back an identical one for up to 20 seconds unless it bypasses the cache. Other requests use the cache, as bypassing it costs a CORS preflight each time.
  const cache = isGet && pendingRequests.has(address) ? 'no-store' : 'default'
  if (cache === 'default')
    pendingRequests.add(address)
  try {
    return await withTimeout(data instanceof FormData ? uploadTimeout : requestTimeout, async (signal) => {
      const response = await fetch(address, {
        method: method.toUpperCase(),
        headers: { ...isForm ? {} : { 'Content-Type': contentType }, ...headers },
        body: isForm ? data : bodyOf(method.toLowerCase(), data),
        signal,
        cache,
      })
      if (!response.ok)
        throw new RequestError(response.statusText, response.status)
      return read(response).catch(error => Promise.reject(new RequestError(String(error), response.status)))
    })
  }
  catch (error) {
    throw error instanceof RequestError ? error : new RequestError(String(error))
  }
  finally {
    if (cache === 'default')
      pendingRequests.delete(address)
  }
}

/** Sends a request to a service that answers like the two APIs, and returns the reply whatever its code. */
export async function send<T>(address: string, method = 'get', data?: unknown, headers: Record<string, string> = {}): Promise<Reply<T>> {
  const reply = await fetchData<any>(address, method, data, { headers })
  return { ...reply, code: String(reply?.code ?? ''), message: reply?.message ?? '', data: reply?.data ?? null }
}

function bodyOf(method: string, data: unknown) {
  if (method === 'get' || (method === 'delete' && data === undefined))
    return undefined
  return typeof data === 'string' ? data : JSON.stringify(data ?? {})
}

/** Rejects if a request takes too long. The abort signal alone isn't enough: the phone's native requests ignore it. */
export function withTimeout<T>(ms: number, request: (signal: AbortSignal) => Promise<T>) {
  const controller = new AbortController()
  let timer: ReturnType<typeof setTimeout>
  const timeout = new Promise<never>((_, reject) => timer = setTimeout(() => {
    reject(new RequestError('no answer in time'))
    controller.abort()
  }, ms))
  return Promise.race([request(controller.signal), timeout]).finally(() => clearTimeout(timer))
}

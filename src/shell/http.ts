import type { PublicKey } from './rsa'
import { layers, popup, toast } from './layers'
import { $locals } from './locals'
import { encrypt } from './rsa'
import { goToSignIn } from './session'
import { serverInfo } from './settings'

/** What both servers answer. "200" is success, "100" an expired sign-in, "101" a result that needs no message. */
export interface Reply<T = any> {
  code: string
  message: string
  data: T
}

/** Ends the work of whoever asked, after the user has been told. Nobody catches it. */
export class Stopped extends Error {
  override name = 'Stopped'
}

/** No reply came, or none that a server application gives. */
export class LostConnection extends Error {
  constructor(message: string, readonly status?: number) {
    super(message)
  }
}

interface Options {
  /** The caller tells the user itself what the server's message says. */
  quiet?: boolean
}

const patience = 60_000

export const serverKey: PublicKey = { exponent: '', modulus: '' }

/** Encodes what becomes part of a path: `path`/tBasTranManifest/${id}``. */
export function path(fixed: TemplateStringsArray, ...parts: unknown[]) {
  return String.raw({ raw: fixed }, ...parts.map(part => encodeURIComponent(String(part ?? ''))))
}

/** Sends a request as it is and gives the reply, whatever its code. */
export async function send<T = any>(address: string, method = 'get', data?: unknown, headers: Record<string, string> = {}): Promise<Reply<T>> {
  const isForm = data instanceof FormData
  const hasBody = method.toLowerCase() !== 'get'
  try {
    const response = await inTime(signal => fetch(address, {
      method: method.toUpperCase(),
      headers: { ...isForm ? {} : { 'Content-Type': hasBody ? 'application/json;charset=utf-8' : 'application/x-www-form-urlencoded' }, ...headers },
      body: !hasBody ? undefined : isForm || typeof data === 'string' ? data : JSON.stringify(data ?? {}),
      signal,
    }))
    if (!response.ok)
      throw new LostConnection(response.statusText, response.status)
    const reply = await response.json().catch(error => Promise.reject(new LostConnection(String(error), response.status)))
    return { ...reply, code: String(reply.code ?? ''), message: reply.message ?? '' }
  }
  catch (error) {
    throw error instanceof LostConnection ? error : new LostConnection(String(error))
  }
}

/** On the phone requests go past the web view, and there the signal alone ends nothing. */
function inTime<T>(request: (signal: AbortSignal) => Promise<T>) {
  const signal = AbortSignal.timeout(patience)
  const end = new Promise<never>((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)))
  return Promise.race([request(signal), end])
}

function service(base: () => string, { tellsFailures, headers }: { tellsFailures: boolean, headers: () => Record<string, string> }) {
  /** Gives the whole reply, whatever its code. */
  async function request<T = any>(path: string, method: string, data?: unknown, { quiet = !tellsFailures }: Options = {}): Promise<Reply<T>> {
    const token = $locals.getObject<string>('token')
    const reply = await send<T>(base() + path, method, data, { ...signedBy(token), ...headers() }).catch(lost)
    await stopIfExpired(reply, token)
    if (!quiet && !['200', '101'].includes(reply.code))
      tellOnce(reply.message || '操作失败')
    return reply
  }

  /** Gives the data of a success; anything else ends the caller's work. */
  async function demand<T>(path: string, method: string, data?: unknown, options?: Options): Promise<T> {
    const reply = await request<T>(path, method, data, options)
    if (reply.code !== '200')
      throw new Stopped(reply.message)
    return reply.data
  }

  return {
    request,
    get: <T = any>(path: string, options?: Options) => demand<T>(path, 'get', undefined, options),
    post: <T = any>(path: string, data?: unknown, options?: Options) => demand<T>(path, 'post', data, options),
  }
}

/** The business API. A failure shows the server's message, unless the caller has a text of its own. */
export const $webhttp = service(() => serverInfo.webserver, {
  tellsFailures: true,
  headers: () => serverKey.exponent && serverKey.modulus
    ? { [serverInfo.timeheadername]: encrypt(String(Date.now()), serverKey) }
    : {},
})

/** The mobile API. A failure code says nothing by itself: a save reads the reply and tells. */
export const $apphttp = service(() => serverInfo.appserver, { tellsFailures: false, headers: () => ({}) })

export interface UploadedFile {
  id?: string
  pkId?: string
  /** Begins with "/"; the file is served at `fileserver` and this. */
  filePath: string
}

/** Sends a file to one of the two APIs. A failure is told and ends the caller's work. */
export async function upload(api: 'webserver' | 'appserver', path: string, file: Blob, name = 'photo.jpg'): Promise<UploadedFile> {
  const form = new FormData()
  form.append('file', file, file instanceof File ? file.name : name)
  const token = $locals.getObject<string>('token')
  const reply = await send<UploadedFile>(serverInfo[api] + path, 'post', form, signedBy(token)).catch(() => ({ code: '', message: '', data: null! }))
  await stopIfExpired(reply, token)
  if (reply.code !== '200') {
    toast(reply.message || '加载失败。')
    throw new Stopped(reply.message)
  }
  return reply.data
}

function signedBy(token: string | null): Record<string, string> {
  return token ? { Authorization: token } : {}
}

function lost(error: Error): never {
  toast('网络连接异常,请重试...', 5000)
  throw new Stopped(error.message)
}

/** However many replies say so at once, the user reads it once. */
function tellOnce(text: string, andThen = () => {}) {
  if (!layers.some(layer => layer.text === text))
    popup(text).then(andThen)
}

async function stopIfExpired({ code, message }: Reply, token: string | null) {
  if (code !== '100')
    return
  const isPresent = token === $locals.getObject('token')
  if (isPresent)
    tellOnce('登录超时，请重新登录', () => goToSignIn())
  throw new Stopped(message)
}

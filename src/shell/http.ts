import type { PublicKey } from './rsa'
import type { Reply } from './send'
import { busy, layers, popup, toast } from './layers'
import { $locals } from './locals'
import { sendOnce } from './lostSaves'
import { interrupt } from './router'
import { encrypt } from './rsa'
import { LostConnection, send } from './send'
import { currentUser, goToSignIn } from './session'
import { serverInfo } from './settings'
import { Stopped } from './stopped'

export { LostConnection, send, Stopped }
export type { Reply }

interface Options {
  /** The caller tells the user itself what the server's message says. */
  quiet?: boolean
  /** Records something. Every refusal is told, and a record whose answer was lost doesn't go out twice unasked. */
  saves?: boolean
}

/** Without one that can be read, requests go without their time. */
export const serverKey: { present?: PublicKey } = {}

/** When the business API last answered with success: from then on the sign-in ages. */
export const overTime: { value?: number } = {}

/** How many records have been saved: what was asked for before the last of them may be out of date. */
export const saved = { count: 0 }

/** Encodes what becomes part of a path: `path`/tBasTranManifest/${id}``. */
export function path(fixed: TemplateStringsArray, ...parts: unknown[]) {
  return String.raw({ raw: fixed }, ...parts.map(part => encodeURIComponent(String(part ?? ''))))
}

interface Manner {
  tellsFailures: boolean
  headers: () => Record<string, string>
  onSuccess?: () => void
}

function service(base: () => string, { tellsFailures, headers, onSuccess }: Manner) {
  /** Gives the whole reply, whatever its code. */
  async function request<T = any>(path: string, method: string, data?: unknown, { saves = false, quiet = !tellsFailures && !saves }: Options = {}): Promise<Reply<T>> {
    let token: string | null = null
    const ask = () => {
      // Who was asked before it goes out may have signed in anew meanwhile.
      token = $locals.getObject<string>('token')
      return send<T>(base() + path, method, data, { ...signedBy(token), ...headers() })
    }
    const reply = await (saves ? sendOnce(`${method} ${path}`, data, ask) : ask()).catch(lost)
    await stopIfExpired(reply, token)
    if (reply.code === '200') {
      onSuccess?.()
      saved.count += Number(saves)
    }
    const isSilent = quiet || reply.code === '200' || (reply.code === '101' && !saves)
    if (!isSilent)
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
    /** For what is only asked; what is recorded goes by `save`. */
    post: <T = any>(path: string, data?: unknown, options?: Options) => demand<T>(path, 'post', data, options),
    save: <T = any>(path: string, data?: unknown, options?: Options) => demand<T>(path, 'post', data, { saves: true, ...options }),
    put: <T = any>(path: string, data?: unknown, options?: Options) => demand<T>(path, 'put', data, { saves: true, ...options }),
    /** Sends no body unless its caller has one. */
    delete: <T = any>(path: string, data?: unknown, options?: Options) => demand<T>(path, 'delete', data, { saves: true, ...options }),
  }
}

/** The business API. A failure shows the server's message, unless the caller has a text of its own. */
export const $webhttp = service(() => serverInfo.webserver, {
  tellsFailures: true,
  headers: () => serverKey.present ? { [serverInfo.timeheadername]: encrypt(String(Date.now()), serverKey.present) } : {},
  onSuccess: () => overTime.value = Date.now(),
})

/** The mobile API. A failure code says nothing by itself, except to a save. */
export const $apphttp = service(() => serverInfo.appserver, { tellsFailures: false, headers: () => ({}) })

/** Sends a form as the signed-in user, who sees the text and can cancel it. Ends the work of one whose sign-in has expired. */
export async function sendSigned<T>(text: string, address: string, data: Promise<FormData>): Promise<Reply<T>> {
  const token = $locals.getObject<string>('token')
  const reply = await busy(text, data.then(form => send<T>(address, 'post', form, signedBy(token))), { canCancel: true })
  await stopIfExpired(reply, token)
  return reply
}

function signedBy(token: string | null): Record<string, string> {
  return token ? { Authorization: token } : {}
}

/** Tells a lost connection, and ends the work of whoever asked. */
export function lost(error: Error): never {
  if (!(error instanceof LostConnection))
    throw error
  toast('网络连接异常,请重试...', 5000)
  throw new Stopped(error.message)
}

/** However many replies say so at once, the user reads it once. */
export function tellOnce(text: string, andThen = () => {}) {
  if (!layers.some(layer => layer.text === text))
    popup(text).then(andThen)
}

async function stopIfExpired({ code, message }: Reply, token: string | null) {
  if (code !== '100')
    return
  const isPresent = token === $locals.getObject('token')
  if (isPresent) {
    tellOnce('登录超时，请重新登录', () => {
      interrupt(currentUser().account)
      goToSignIn()
    })
  }
  throw new Stopped(message)
}

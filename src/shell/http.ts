import type { PublicKey } from './rsa'
import type { Reply } from './send'
import { HandledError } from './handledError'
import { busy, layers, popup, toast } from './layers'
import { $locals } from './locals'
import { suspendScreens } from './router'
import { encrypt } from './rsa'
import { RequestError, send } from './send'
import { sendOnce } from './sendOnce'
import { currentUser, goToSignIn } from './session'
import { serverInfo } from './settings'

export { HandledError, RequestError, send }
export type { Reply }

interface Options {
  /** Doesn't show the server's message: the caller handles failures itself. */
  quiet?: boolean
  /** The request saves a record. Every refusal is shown, and if the response was lost, the user is asked before the same record is sent again. */
  saves?: boolean
  /** Shows a refusal with code "101", too, as after a save. */
  shows101?: boolean
  /** The title of the box that shows a refusal. */
  refusalTitle?: string
}

/** The business API's public key. Without a valid one, requests are sent without the encrypted time. */
export const serverKey: { value?: PublicKey } = {}

/** Time of the last successful response from the business API. The sign-in expires a certain time after it. */
export const overTime: { value?: number } = {}

/** The number of records saved so far. Data requested before the last save may be out of date. */
export const saveCounter = { count: 0 }

/** Encodes the values inserted into a URL path: path`/tBasTranManifest/${id}`. */
export function path(strings: TemplateStringsArray, ...values: unknown[]) {
  return String.raw({ raw: strings }, ...values.map(value => encodeURIComponent(String(value ?? ''))))
}

interface ServiceOptions {
  shouldShowErrors: boolean
  headers: () => Record<string, string>
  onSuccess?: () => void
}

function service(base: () => string, { shouldShowErrors, headers, onSuccess }: ServiceOptions) {
  /** Gives the whole reply, whatever its code. */
  async function request<T>(path: string, method: string, data?: unknown, { saves = false, shows101 = saves, quiet = !shouldShowErrors && !saves, refusalTitle }: Options = {}): Promise<Reply<T>> {
    let token: string | null = null
    const sendRequest = () => {
      // Read only now: the user may have signed in again while `sendOnce` asked them for confirmation.
      token = $locals.getObject<string>('token')
      return send<T>(base() + path, method, data, { ...authHeader(token), ...headers() })
    }
    const reply = await (saves ? sendOnce(`${method} ${path}`, data, sendRequest) : sendRequest()).catch(showRequestError)
    await stopIfExpired(reply, token)
    if (reply.code === '200') {
      onSuccess?.()
      saveCounter.count += Number(saves)
    }
    const isSilent = quiet || reply.code === '200' || (reply.code === '101' && !shows101)
    if (!isSilent && refusalTitle)
      popup(reply.message, { title: refusalTitle })
    else if (!isSilent)
      popupOnce(reply.message || '操作失败')
    return reply
  }

  /** Returns the data of a successful reply; any other reply throws `HandledError`. */
  async function requestData<T>(path: string, method: string, data?: unknown, options?: Options): Promise<T> {
    const reply = await request<T>(path, method, data, options)
    if (reply.code !== '200')
      throw new HandledError(reply.message)
    return reply.data
  }

  return {
    request,
    get: <T>(path: string, options?: Options) => requestData<T>(path, 'get', undefined, options),
    /** For queries only; use `save` for requests that record something. */
    post: <T>(path: string, data?: unknown, options?: Options) => requestData<T>(path, 'post', data, options),
    save: <T>(path: string, data?: unknown, options?: Options) => requestData<T>(path, 'post', data, { saves: true, ...options }),
    put: <T>(path: string, data?: unknown, options?: Options) => requestData<T>(path, 'put', data, { saves: true, ...options }),
    /** Sends no body unless its caller has one. */
    delete: <T>(path: string, data?: unknown, options?: Options) => requestData<T>(path, 'delete', data, { saves: true, ...options }),
  }
}

/** The business API. A failure shows the server's message, unless the caller has a text of its own. */
export const $webhttp = service(() => serverInfo.webserver, {
  shouldShowErrors: true,
  headers: () => serverKey.value ? { [serverInfo.timeheadername]: encrypt(String(Date.now()), serverKey.value) } : {},
  onSuccess: () => overTime.value = Date.now(),
})

/** The mobile API. By default, the server's message is only shown when a save fails. */
export const $apphttp = service(() => serverInfo.appserver, { shouldShowErrors: false, headers: () => ({}) })

/** Sends a form as the signed-in user, who sees the text meanwhile and can cancel. Throws `HandledError` if the sign-in has expired. */
export async function postForm<T>(text: string, address: string, data: Promise<FormData>): Promise<Reply<T>> {
  const token = $locals.getObject<string>('token')
  const reply = await busy(text, data.then(form => send<T>(address, 'post', form, authHeader(token))), { canCancel: true })
  await stopIfExpired(reply, token)
  return reply
}

function authHeader(token: string | null): Record<string, string> {
  return token ? { Authorization: token } : {}
}

/** Tells the user that the connection was lost, and throws `HandledError`. Other errors are passed on. */
export function showRequestError(error: Error): never {
  if (!(error instanceof RequestError))
    throw error
  toast('网络连接异常,请重试...', 5000)
  throw new HandledError(error.message)
}

/** Shows a message only once, even if several replies bring it at the same time. */
export function popupOnce(text: string, onClose = () => {}) {
  if (!layers.some(layer => layer.text === text))
    popup(text).then(onClose)
}

async function stopIfExpired({ code, message }: Reply, token: string | null) {
  if (code !== '100')
    return
  const isCurrentToken = token === $locals.getObject('token')
  if (isCurrentToken) {
    popupOnce('登录超时，请重新登录', () => {
      suspendScreens(currentUser().account)
      goToSignIn()
    })
  }
  throw new HandledError(message)
}

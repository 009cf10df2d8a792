import { HandledError } from '../../../shell/handledError'
import { popupOnce, showRequestError } from '../../../shell/http'
import { fetchData, jsonOrNothing } from '../../../shell/send'
import { sendOnce } from '../../../shell/sendOnce'
import { showAlert } from './dialogs'
import { session, signOut } from './session'
import { legacyServers } from './settings'

interface OperationResult {
  statusCode?: number | string
  success?: boolean
  message?: string
}

/** Some operations don't report success: a reply without either field is no refusal. */
const isRefused = ({ success, statusCode }: OperationResult) => success === false || String(statusCode ?? 200) !== '200'

/** For work that outlives the session: the caller passes the token and handles failures. */
export function request<T>(path: string, body: object, token: string, read = jsonOrNothing) {
  return fetchData<T>(`${legacyServers.server}/action/mobile${path}`, 'post', body, { headers: { Authorization: token }, read })
}

/** The older API. Its replies have no common envelope. */
export const $shttp = {
  async post<T>(path: string, body: object = {}): Promise<T> {
    const reply = await $shttp.postUnchecked<T>(path, body)
    const result = (reply ?? {}) as OperationResult
    if (isRefused(result)) {
      popupOnce(result.message || '操作失败')
      throw new HandledError(result.message)
    }
    return reply
  },

  /** A count to show in a text; "–" if the server gives none. */
  count: async (path: string, body: object): Promise<string | number> => await $shttp.post(path, body) ?? '–',

  /** Returns the reply even if it is a refusal, so the caller's work goes on. */
  postUnchecked<T>(path: string, body: object): Promise<T> {
    const { token } = session
    return request<T>(path, body, token).catch(error => handleFailure(error, token))
  },

  /** Saves a record. A refusal shows the text for its code, or else `refusal`, and ends the caller's work. */
  async save(path: string, body: object, refusal: string, byCode: Record<string, string> = {}) {
    const result = await sendRecord(path, body) ?? {}
    const code = String(result.statusCode ?? (result.success === true ? 200 : ''))
    if (code !== '200')
      refuse(byCode[code] ?? withReason(refusal, result))
  },

  /** Like `save`, for operations that don't report success: any reply that isn't a refusal counts. */
  async submit(path: string, body: object, refusal = '提交失败') {
    const result = await sendRecord(path, body, jsonOrNothing) ?? {}
    if (isRefused(result))
      refuse(withReason(refusal, result))
  },
}

const withReason = (refusal: string, { message }: OperationResult) => message ? `${refusal.replace(/！$/, '')}：${message}` : refusal

/** By default an empty response counts as lost: it doesn't say whether the record was saved. */
function sendRecord(path: string, body: object, read = (response: Response) => response.json()) {
  const { token } = session
  return sendOnce(path, body, () => request<OperationResult | null>(path, body, token, read)).catch(error => handleFailure(error, token))
}

/** The server refused the request: nothing was saved. */
export class Refused extends HandledError {}

function refuse(text: string): never {
  showAlert(text)
  throw new Refused(text)
}

/** Shows a lost connection, or asks the user to sign in again if the session has expired. */
export function handleFailure(error: Error & { status?: number }, token: string): never {
  if (error.status !== 401)
    showRequestError(error)
  if (token === session.token)
    popupOnce('登录超时，请重新登录', () => signOut('loginFirst111'))
  throw new HandledError(error.message)
}

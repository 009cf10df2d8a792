import { lost, tellOnce } from '../../../shell/http'
import { sendOnce } from '../../../shell/lostSaves'
import { ask, jsonOrNothing } from '../../../shell/send'
import { Stopped } from '../../../shell/stopped'
import { session, signOut } from './session'
import { olderServers } from './settings'
import { tell } from './tell'

interface Done {
  statusCode?: number | string
  success?: boolean
  message?: string
}

/** Some operations say nothing of their success. */
const isRefused = ({ success, statusCode }: Done) => success === false || String(statusCode ?? 200) !== '200'

/** For work that outlives the session: it has a token of its own, and whoever asks tells what fails. */
export function request<T>(path: string, body: object, token: string, read = jsonOrNothing) {
  return ask<T>(`${olderServers.server}/action/mobile${path}`, 'post', body, { headers: { Authorization: token }, read })
}

/** The older interface. Its replies come as they are, without an envelope. */
export const $shttp = {
  async post<T = any>(path: string, body: object = {}): Promise<T> {
    const reply = await $shttp.report<T>(path, body)
    const done = (reply ?? {}) as Done
    if (isRefused(done)) {
      tellOnce(done.message || '操作失败')
      throw new Stopped(done.message)
    }
    return reply
  },

  /** How many there are, for a text. */
  count: async (path: string, body: object): Promise<string | number> => await $shttp.post(path, body) ?? '–',

  /** Whatever the server answers, the work goes on. */
  report<T>(path: string, body: object): Promise<T> {
    const { token } = session
    return request<T>(path, body, token).catch(error => failed(error, token))
  },

  /** Records something. A refusal is told in the words given, some codes in words of their own, and ends the caller's work. */
  async save(path: string, body: object, refusal: string, byCode: Record<string, string> = {}) {
    const done = await record(path, body) ?? {}
    const code = String(done.statusCode ?? (done.success === true ? 200 : ''))
    if (code !== '200')
      refused(byCode[code] ?? withReason(refusal, done))
  },

  /** Takes a step whose reply may be anything but a refusal. */
  async step(path: string, body: object, refusal = '提交失败') {
    const done = await record(path, body, jsonOrNothing) ?? {}
    if (isRefused(done))
      refused(withReason(refusal, done))
  },
}

const withReason = (refusal: string, { message }: Done) => message ? `${refusal.replace(/！$/, '')}：${message}` : refusal

/** Of what tells its success, an empty answer leaves open whether it was recorded. */
function record(path: string, body: object, read = (response: Response) => response.json()) {
  const { token } = session
  return sendOnce(path, body, () => request<Done | null>(path, body, token, read)).catch(error => failed(error, token))
}

/** The server answered, and did nothing. */
export class Refused extends Stopped {}

function refused(text: string): never {
  tell(text)
  throw new Refused(text)
}

/** Whoever has no live session signs in again. */
export function failed(error: Error & { status?: number }, token: string): never {
  if (error.status !== 401)
    lost(error)
  if (token === session.token)
    tellOnce('登录超时，请重新登录', () => signOut('loginFirst111'))
  throw new Stopped(error.message)
}

import type { Context } from 'hono'
import type { Edition } from '../src/records/editions'
import type { Database } from './db'
import { Hono } from 'hono'
import { api, bodyOf, envelope, refuse } from './api'
import { createDatabase } from './db'
import { isEdition } from './editions'
import { externalServices } from './externalServices'
import { accountNamed } from './people'
import { routeGroups } from './routes'

interface LoggedRequest {
  method: string
  path: string
  body: Record<string, any>
  token?: string
}

/** A response that a test sets for the next request to a path; without `code` or `status`, the real one follows. */
interface CannedResponse {
  code?: number | string
  message?: string
  data?: unknown
  /** An HTTP error status; the app treats it like a broken connection. */
  status?: number
  /** Delays the response until this promise resolves. */
  after?: Promise<unknown>
}

const [business, mobile, legacy] = [api(), api(), api()]
routeGroups.forEach(registerRoutes => registerRoutes(business, mobile, legacy))

/** The path of each server application below its edition, its routes, and the format of its responses. */
const applications = [
  { at: 'web', routes: business.routes, write: (c: Context, reply: Envelope) => c.json(reply) },
  // As on the real servers, `code` is a number in `web` and a string in `app`.
  { at: 'app', routes: mobile.routes, write: (c: Context, reply: Envelope) => c.json({ ...reply, code: String(reply.code) }) },
  { at: 'legacy/action/mobile', routes: legacy.routes, write: withoutEnvelope },
]

/** The paths that have a route. A parameter matches any text, unless it has a pattern, as in `:page{[0-9]+}`. */
const pathPatterns = applications.flatMap(({ routes }) => routes.map(({ path }) => new RegExp(`^${path.replace(/:\w+(?:\{(.+?)\})?/g, (_, pattern = '[^/]+') => pattern)}$`)))

interface Envelope {
  code: number | string
  message: string
  data?: unknown
}

/** Some databases store an empty text as null. */
const asStored = (data: unknown) => JSON.parse(JSON.stringify(data ?? null, (_, value) => value === '' ? null : value))

/** First-generation responses are the bare data, or an error object. */
function withoutEnvelope(c: Context, { code, message, data }: Envelope) {
  if (Number(code) === 100)
    return c.text(message, 401)
  return c.json(Number(code) === 200 ? data : { statusCode: code, success: false, message })
}

/** The server applications of every edition: `/belmar/web/…` is its business API, `/belmar/app/…` its mobile API. */
export function createApp() {
  const app = new Hono()
  const databases = new Map<Edition, Database>()
  const requestLog: LoggedRequest[] = []
  const canned = new Map<string, CannedResponse[]>()

  function db(edition: Edition) {
    if (!databases.has(edition))
      databases.set(edition, createDatabase(edition))
    return databases.get(edition)!
  }

  for (const [path, answer] of Object.entries(externalServices)) {
    app.all(`/:edition${path}`, (c) => {
      const { edition } = c.req.param() as Record<string, string>
      return isEdition(edition) ? answer(db(edition), c) : c.notFound()
    })
  }

  for (const { at, routes, write } of applications) {
    // Literal paths take precedence over those with parameters.
    for (const { method, path, handler, open } of [...routes].sort((a, b) => Number(a.path.includes(':')) - Number(b.path.includes(':')))) {
      app.on(method, `/:edition/${at}${path}`, async (c) => {
        const { edition, ...params } = c.req.param() as Record<string, string>
        if (!isEdition(edition))
          return c.notFound()
        const body = await bodyOf(c)
        const token = c.req.header('authorization')
        const apiPath = c.req.path.slice(`/${edition}/${at}`.length)
        logRequest({ method, path: apiPath, body, token })

        const cannedResponse = canned.get(apiPath)?.shift()
        await cannedResponse?.after
        if (cannedResponse?.status)
          return c.text(cannedResponse.message ?? '', cannedResponse.status as 503)
        if (cannedResponse?.code !== undefined)
          return write(c, { message: '', data: null, ...cannedResponse, code: cannedResponse.code, after: undefined } as Envelope)

        const database = db(edition)
        const account = accountNamed(database, database.tokens.get(token ?? ''))
        const reply = await envelope(() => account || open
          ? handler({ db: database, account: account!, token: token!, body, params })
          : refuse('登录超时，请重新登录', 100))
        return write(c, { ...reply, data: asStored(reply.data) })
      })
    }
    app.all(`/:edition/${at}/*`, c => c.json({ code: 500, message: `模拟服务器没有这个接口：${c.req.path}`, data: null }))
  }

  function logRequest(request: LoggedRequest) {
    requestLog.push(request)
    if (requestLog.length > 500)
      requestLog.shift()
  }

  function replyOnce(path: string, answer: CannedResponse) {
    canned.set(path, [...canned.get(path) ?? [], answer])
  }

  return {
    app,
    db,
    /** The bodies of the requests to a path, oldest first. A wrong path would never have any, so it throws an error. */
    requests(path: string, method?: LoggedRequest['method']) {
      if (!pathPatterns.some(pattern => pattern.test(path)))
        throw new Error(`The server has no route for ${path}`)
      return requestLog
        .filter(request => request.path === path && (!method || request.method === method))
        .map(({ body }) => body)
    },
    requestLog,
    /** The next request to the path gets this answer. */
    replyOnce,
    /** The next request to the path gets its answer only when the returned function is called. */
    holdReply(path: string, answer: CannedResponse = {}) {
      let send!: () => void
      replyOnce(path, { ...answer, after: new Promise<void>(resolve => send = resolve) })
      return send
    },
    /** The paths of answers that no request has received. */
    unusedReplies: () => [...canned].flatMap(([path, answers]) => answers.map(() => path)),
  }
}

export type StandIn = ReturnType<typeof createApp>

import type { Context } from 'hono'
import type { Edition } from '../src/records/editions'
import type { RouteGroup } from './api'
import type { Database } from './db'
import { Hono } from 'hono'
import { api, bodyOf, envelope, refuse } from './api'
import { createDatabase } from './db'
import { isEdition } from './editions'
import { externalServices } from './externalServices'
import { accountNamed } from './people'
import { routeGroups } from './routes'

interface Seen {
  method: string
  path: string
  body: Record<string, any>
  token?: string
}

/** A response that a test sets for the next request to a path. */
interface Canned {
  code?: number | string
  message?: string
  data?: unknown
  /** An HTTP error status; the app treats it like a broken connection. */
  status?: number
  /** Delays the response until this promise resolves; without `code` or `status`, the real response follows. */
  after?: Promise<unknown>
}

/** The path of each server application below its edition, and the format of its responses. */
const applications = {
  web: { at: 'web', write: (c: Context, reply: Outcome) => c.json(reply) },
  // As on the real servers, `code` is a number in `web` and a string in `app`.
  app: { at: 'app', write: (c: Context, reply: Outcome) => c.json({ ...reply, code: String(reply.code) }) },
  older: { at: 'older/action/mobile', write: withoutEnvelope },
}

interface Outcome {
  code: number | string
  message: string
  data?: unknown
}

/** First-generation responses are the bare data, or an error object. */
function withoutEnvelope(c: Context, { code, message, data }: Outcome) {
  if (Number(code) === 100)
    return c.text(message, 401)
  return c.json(Number(code) === 200 ? data : { statusCode: code, success: false, message })
}

/** The server applications of every edition: `/belmar/web/…` is its business API, `/belmar/app/…` its mobile API. */
export function createApp() {
  const app = new Hono()
  const worlds = new Map<Edition, Database>()
  const requestLog: Seen[] = []
  const canned = new Map<string, Canned[]>()

  function db(edition: Edition) {
    if (!worlds.has(edition))
      worlds.set(edition, createDatabase(edition))
    return worlds.get(edition)!
  }

  for (const [path, answer] of Object.entries(externalServices)) {
    app.all(`/:edition${path}`, (c) => {
      const { edition } = c.req.param() as Record<string, string>
      return isEdition(edition) ? answer(db(edition), c) : c.notFound()
    })
  }

  for (const [name, { at, write }] of Object.entries(applications)) {
    for (const { method, path, handler, open } of routesOf(name as keyof typeof applications)) {
      app.on(method, `/:edition/${at}${path}`, async (c) => {
        const { edition, ...params } = c.req.param() as Record<string, string>
        if (!isEdition(edition))
          return c.notFound()
        const body = await bodyOf(c)
        const token = c.req.header('authorization')
        const called = c.req.path.slice(`/${edition}/${at}`.length)
        remember({ method, path: called, body, token })

        const instead = canned.get(called)?.shift()
        await instead?.after
        if (instead?.status)
          return c.text(instead.message ?? '', instead.status as 503)
        if (instead?.code !== undefined)
          return write(c, { message: '', data: null, ...instead, code: instead.code, after: undefined } as Outcome)

        const here = db(edition)
        const account = accountNamed(here, here.tokens.get(token ?? ''))
        const reply = await envelope(() => account || open
          ? handler({ db: here, account: account!, token: token!, body, params })
          : refuse('登录超时，请重新登录', 100))
        return write(c, reply)
      })
    }
    app.all(`/:edition/${at}/*`, c => c.json({ code: 500, message: `模拟服务器没有这个接口：${c.req.path}`, data: null }))
  }

  function remember(request: Seen) {
    requestLog.push(request)
    if (requestLog.length > 500)
      requestLog.shift()
  }

  return {
    app,
    db,
    /** The bodies of the requests to a path, oldest first. */
    requests: (path: string, method?: Seen['method']) => requestLog
      .filter(request => request.path === path && (!method || request.method === method))
      .map(({ body }) => body),
    requestLog,
    /** The next request to the path gets this answer. */
    replyOnce: (path: string, answer: Canned) => canned.set(path, [...canned.get(path) ?? [], answer]),
  }
}

export type StandIn = ReturnType<typeof createApp>

function routesOf(name: keyof typeof applications) {
  const all = { web: api(), app: api(), older: api() }
  routeGroups.forEach((family: RouteGroup) => family(all.web, all.app, all.older))
  // Literal paths take precedence over those with parameters.
  return all[name].routes.sort((a, b) => Number(a.path.includes(':')) - Number(b.path.includes(':')))
}

import type { Context } from 'hono'
import type { Edition } from '../src/records/editions'
import type { Family } from './api'
import type { World } from './world'
import { Hono } from 'hono'
import { api, bodyOf, envelope, refuse } from './api'
import { isEdition } from './editions'
import { families } from './families'
import { outsidePages } from './outside'
import { accountNamed } from './people'
import { createWorld } from './world'

interface Seen {
  method: string
  path: string
  body: Record<string, any>
  token?: string
}

/** What a test can put in place of the next answer to a path. */
interface Canned {
  code?: number | string
  message?: string
  data?: unknown
  /** An HTTP status: the reply is lost, as with a broken connection. */
  status?: number
  /** Held back until this is settled; then the real answer, or the one given here. */
  after?: Promise<unknown>
}

/** Where each server application stands below its edition, and how it writes what a request came to. */
const applications = {
  web: { at: 'web', write: (c: Context, reply: Outcome) => c.json(reply) },
  // The real servers write the code as a number there and as a text here.
  app: { at: 'app', write: (c: Context, reply: Outcome) => c.json({ ...reply, code: String(reply.code) }) },
  older: { at: 'older/action/mobile', write: withoutEnvelope },
}

interface Outcome {
  code: number | string
  message: string
  data?: unknown
}

/** The interface of the first generation. */
function withoutEnvelope(c: Context, { code, message, data }: Outcome) {
  if (Number(code) === 100)
    return c.text(message, 401)
  return c.json(Number(code) === 200 ? data : { statusCode: code, success: false, message })
}

/** The server applications of every edition: `/belmar/web/…` is its business API, `/belmar/app/…` its mobile API. */
export function createApp() {
  const app = new Hono()
  const worlds = new Map<Edition, World>()
  const seen: Seen[] = []
  const canned = new Map<string, Canned[]>()

  function world(edition: Edition) {
    if (!worlds.has(edition))
      worlds.set(edition, createWorld(edition))
    return worlds.get(edition)!
  }

  for (const [path, answer] of Object.entries(outsidePages)) {
    app.all(`/:edition${path}`, (c) => {
      const { edition } = c.req.param() as Record<string, string>
      return isEdition(edition) ? answer(world(edition), c) : c.notFound()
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

        const here = world(edition)
        const account = accountNamed(here, here.tokens.get(token ?? ''))
        const reply = await envelope(() => account || open
          ? handler({ world: here, account: account!, token: token!, body, params })
          : refuse('登录超时，请重新登录', 100))
        return write(c, reply)
      })
    }
    app.all(`/:edition/${at}/*`, c => c.json({ code: 500, message: `模拟服务器没有这个接口：${c.req.path}`, data: null }))
  }

  function remember(request: Seen) {
    seen.push(request)
    if (seen.length > 500)
      seen.shift()
  }

  return {
    app,
    world,
    /** The bodies that a path was sent, oldest first. */
    requests: (path: string, method?: Seen['method']) => seen
      .filter(request => request.path === path && (!method || request.method === method))
      .map(({ body }) => body),
    seen,
    /** The next request to the path gets this answer. */
    reply: (path: string, answer: Canned) => canned.set(path, [...canned.get(path) ?? [], answer]),
  }
}

export type StandIn = ReturnType<typeof createApp>

function routesOf(name: keyof typeof applications) {
  const all = { web: api(), app: api(), older: api() }
  families.forEach((family: Family) => family(all.web, all.app, all.older))
  // A path that is written out comes before one that only fits.
  return all[name].routes.sort((a, b) => Number(a.path.includes(':')) - Number(b.path.includes(':')))
}

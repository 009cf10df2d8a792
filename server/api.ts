import type { Context } from 'hono'
import type { Database } from './db'
import type { Account } from './people'

export interface Call {
  db: Database
  /** The signed-in account; without a valid token, only `open` handlers are called. */
  account: Account
  token: string
  body: Record<string, any>
  params: Record<string, string>
}

export type Handler = (call: Call) => unknown

interface Route {
  method: 'GET' | 'POST' | 'PUT' | 'DELETE'
  path: string
  handler: Handler
  open: boolean
}

/** Registers the request handlers of one server application. */
interface Api {
  get: (path: string, handler: Handler, open?: 'open') => void
  post: (path: string, handler: Handler, open?: 'open') => void
  put: (path: string, handler: Handler) => void
  delete: (path: string, handler: Handler) => void
  /** A paged list: `rows` returns all matches, `path/{page}/{size}` one page of them. */
  list: (path: string, rows: (call: Call) => object[]) => void
}

export type RouteGroup = (business: Api, mobile: Api, legacy: Api) => void

class Refusal extends Error {
  constructor(message: string, readonly code: number, readonly data?: unknown) {
    super(message)
  }
}

/** Ends a request with a failure code and a message for the user. */
export function refuse(message: string, code = 500, data?: unknown): never {
  throw new Refusal(message, code, data)
}

export function api(): Api & { routes: Route[] } {
  const routes: Route[] = []
  const add = (method: Route['method']) => (path: string, handler: Handler, open?: 'open') => {
    routes.push({ method, path, handler, open: open === 'open' })
  }
  const post = add('POST')
  return {
    routes,
    get: add('GET'),
    post,
    put: add('PUT'),
    delete: add('DELETE'),
    list: (path, rows) => post(`${path}/:page{[0-9]+}/:size{[0-9]+}`, call => pageOf(rows(call), call.params)),
  }
}

/** Pages count from 1; page 0 is the first page too. */
function pageOf(rows: object[], { page, size }: Record<string, string>) {
  const start = (Math.max(1, Number(page)) - 1) * Number(size)
  return { result: rows.slice(start, start + Number(size)), recordCount: rows.length }
}

export async function bodyOf(c: Context): Promise<Record<string, any>> {
  const type = c.req.header('content-type') ?? ''
  if (type.startsWith('multipart/'))
    return await c.req.parseBody()
  const text = await c.req.text()
  if (type.startsWith('application/x-www-form-urlencoded'))
    return Object.fromEntries(new URLSearchParams(text))
  try {
    return JSON.parse(text) ?? {}
  }
  catch {
    return {}
  }
}

/** Response fields that a legacy request expects next to `code` instead of in `data`. */
export class TopLevelFields {
  constructor(readonly fields: object) {}
}

/** Runs a handler and wraps its result, or its refusal, in the response envelope of both APIs. */
export async function envelope(handle: () => unknown) {
  try {
    const result = await handle() ?? null
    return { code: 200, message: '操作成功', ...result instanceof TopLevelFields ? result.fields : { data: result } }
  }
  catch (error) {
    if (error instanceof Refusal)
      return { code: error.code, message: error.message, data: error.data ?? null }
    throw error
  }
}

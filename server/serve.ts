import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Edition } from '../src/records/editions'
import { createServer } from 'node:http'
import process from 'node:process'
import { getRequestListener } from '@hono/node-server'
import { createApp } from './app'
import { isEdition } from './editions'
import { settingsOf } from './settings'
import { presetsOf, startPage } from './startPage'
import { builtFile } from './staticFiles'

type Listener = (request: IncomingMessage, response: ServerResponse) => void

/** The whole system on one port: the start page, and for each edition the app, its settings and the two server applications. */
export async function serve({ develop = false, port = 4173, dist = process.env.DIST ?? 'dist' } = {}) {
  const standIn = createApp()
  const { app } = standIn
  app.get('/', c => c.html(startPage(port)))
  app.get('/:edition/settings.js', c => isEdition(c.req.param('edition'))
    ? c.body(settingsOf(c.req.param('edition') as Edition) + presetsOf(c.req.header('host')), 200, { 'Content-Type': 'text/javascript; charset=utf-8' })
    : c.notFound())
  if (!develop) {
    app.get('/:edition', c => isEdition(c.req.param('edition')) ? c.redirect(`/${c.req.param('edition')}/`) : c.notFound())
    app.get('/:edition/*', c => builtFile(dist, c.req.path.replace(/^\/[^/]+\//, ''), c.req.header('accept-encoding')))
  }
  const listener: Listener = getRequestListener(app.fetch)
  return { ...standIn, handler: develop ? await withLivePages(listener) : listener }
}

/** In development, Vite serves pages and modules straight from the sources and reloads them on each change. */
async function withLivePages(listener: Listener): Promise<Listener> {
  const { createServer: createVite } = await import('vite')
  const vite = await createVite({ server: { middlewareMode: true }, base: '/', appType: 'custom' })
  const { readFile } = await import('node:fs/promises')
  return (request, response) => {
    const [, edition, rest] = /^\/(\w+)\/([^?]*)/.exec(request.url ?? '') ?? []
    if (isEdition(edition ?? '') && rest === '') {
      readFile('index.html', 'utf8')
        .then(html => vite.transformIndexHtml('/index.html', html))
        .then(html => response.setHeader('Content-Type', 'text/html; charset=utf-8').end(html))
    }
    else if (request.url === '/' || isEdition(edition ?? '')) {
      listener(request, response)
    }
    else {
      vite.middlewares(request, response)
    }
  }
}

/** A separate instance on a free port; each test gets its own. */
export async function startTestServer(dist?: string) {
  const { handler, ...standIn } = await serve({ dist })
  const server = createServer(handler)
  await new Promise<void>(resolve => server.listen(0, resolve))
  const { port } = server.address() as { port: number }
  return {
    ...standIn,
    port,
    close: () => new Promise((resolve) => {
      server.close(resolve)
      server.closeAllConnections()
    }),
  }
}

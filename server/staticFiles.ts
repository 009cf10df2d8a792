import type { Buffer } from 'node:buffer'
import { readFileSync } from 'node:fs'
import { extname, join, normalize } from 'node:path'
import { gzipSync } from 'node:zlib'

const types: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.wasm': 'application/wasm',
}

const files = new Map<string, { plain: Buffer, packed: Buffer } | null>()

function load(file: string) {
  try {
    const plain = readFileSync(file)
    return { plain, packed: gzipSync(plain) }
  }
  catch {
    return null
  }
}

/** A file of the built app, read and compressed once. */
export function builtFile(dist: string, path: string, encodings = '') {
  const name = normalize(`/${path || 'index.html'}`).slice(1)
  const filePath = join(dist, name)
  if (!files.has(filePath))
    files.set(filePath, load(filePath))
  const file = files.get(filePath)
  if (!file)
    return new Response('', { status: 404 })
  const acceptsGzip = encodings.includes('gzip')
  return new Response(new Uint8Array(acceptsGzip ? file.packed : file.plain), {
    headers: {
      'Content-Type': types[extname(name)] ?? 'application/octet-stream',
      'Cache-Control': name.startsWith('assets/') ? 'public, max-age=31536000, immutable' : 'no-cache',
      ...acceptsGzip ? { 'Content-Encoding': 'gzip' } : {},
    },
  })
}

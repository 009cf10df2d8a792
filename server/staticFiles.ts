import type { Buffer } from 'node:buffer'
import { readFileSync } from 'node:fs'
import { extname, join, normalize } from 'node:path'
import process from 'node:process'
import { gzipSync } from 'node:zlib'

const types: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
}

const files = new Map<string, { plain: Buffer, packed: Buffer } | null>()

function load(name: string) {
  try {
    const plain = readFileSync(join(process.env.DIST ?? 'dist', name))
    return { plain, packed: gzipSync(plain) }
  }
  catch {
    return null
  }
}

/** A file of the built app, read and packed once. */
export function builtFile(path: string, encodings = '') {
  const name = normalize(`/${path || 'index.html'}`).slice(1)
  if (!files.has(name))
    files.set(name, load(name))
  const file = files.get(name)
  if (!file)
    return new Response('', { status: 404 })
  const packed = encodings.includes('gzip')
  return new Response(new Uint8Array(packed ? file.packed : file.plain), {
    headers: {
      'Content-Type': types[extname(name)] ?? 'application/octet-stream',
      'Cache-Control': name.startsWith('assets/') ? 'public, max-age=31536000, immutable' : 'no-cache',
      ...packed ? { 'Content-Encoding': 'gzip' } : {},
    },
  })
}

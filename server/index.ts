import type { IncomingMessage, ServerResponse } from 'node:http'
import { createServer } from 'node:http'
import process from 'node:process'
import { serve } from './serve'

const port = Number(process.env.PORT ?? 4173)
const { handler } = await serve({ develop: process.argv.includes('--dev'), port })

createServer((request: IncomingMessage, response: ServerResponse) => handler(request, response)).listen(port, () => {
  console.log(`\n  The app, with its stand-in server: http://localhost:${port}/\n`)
})

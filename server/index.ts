import type { IncomingMessage, ServerResponse } from 'node:http'
import { createServer } from 'node:http'
import process from 'node:process'
import { serve } from './serve'

const port = Number(process.env.PORT ?? 4173)
const { handler } = await serve({ develop: process.argv.includes('--dev'), port })

const server = createServer((request: IncomingMessage, response: ServerResponse) => handler(request, response))
server.on('error', ({ code, message }: NodeJS.ErrnoException) => {
  console.error(code === 'EADDRINUSE' ? `\n  Port ${port} is in use. Set PORT to another one, as in: PORT=${port + 1} npm start\n` : message)
  process.exit(1)
})
server.listen(port, () => console.log(`\n  The app, with its stand-in server: http://localhost:${port}/\n`))

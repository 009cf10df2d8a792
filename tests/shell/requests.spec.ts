import type { AddressInfo } from 'node:net'
import { createServer } from 'node:http'
import { expect, test } from '../app'
import { addDevice } from '../device/inPage'

test('an external service gets form data without the user\'s token, and can reply in its own format', async ({ app, page }) => {
  await app.start()
  await addDevice(app)
  await page.route('**/outside', (route) => {
    const headers = route.request().headers()
    return route.fulfill({ body: `${headers['content-type']} ${route.request().postData()} ${headers.authorization}` })
  })
  const answer = await page.evaluate(() => device.fetchData('/outside', 'post', new URLSearchParams({ model: '甲 1' }), { read: reply => reply.text() }))
  expect(answer).toBe('application/x-www-form-urlencoded;charset=UTF-8 model=%E7%94%B2+1 undefined')
})

test('a DELETE request has a body only if its caller gives one, and throws an error if it is refused', async ({ app, page }) => {
  await app.signIn('producer')
  await addDevice(app)
  const bodies: (string | null)[] = []
  await page.route('**/web/tBasTranEscort/7', (route) => {
    bodies.push(route.request().postData())
    return route.fulfill({ json: bodies.length < 3 ? { code: 200, data: 'deleted' } : { code: 101, message: '已被派遣' } })
  })
  const remove = (body?: unknown) => page.evaluate(body => device.$webhttp.delete('/tBasTranEscort/7', body).catch(({ name, message }) => `${name}: ${message}`), body)
  expect([await remove(), await remove([]), await remove()]).toEqual(['deleted', 'deleted', 'HandledError: 已被派遣'])
  expect(bodies).toEqual([null, '[]', null])
})

test('a request doesn\'t wait for an earlier one that hangs, and the CORS preflight is sent only once', async ({ app, page }) => {
  const received: string[] = []
  const server = createServer(({ method, url, headers }, response) => {
    response.setHeader('Access-Control-Allow-Origin', '*')
    response.setHeader('Access-Control-Allow-Headers', headers['access-control-request-headers'] ?? '')
    const requestLine = `${method} ${url}`
    // The first request for this path gets no response.
    if (requestLine !== 'GET /hanging' || received.includes(requestLine))
      response.end('{}')
    received.push(requestLine)
  }).listen(0)
  await app.start()
  await addDevice(app)
  const fetchPath = (path: string) => page.evaluate(address => device.fetchData(address, 'get', undefined, { headers: { Authorization: '1' } }), `http://127.0.0.1:${(server.address() as AddressInfo).port}${path}`)
  await fetchPath('/usual')
  await fetchPath('/usual')
  expect(received).toEqual(['OPTIONS /usual', 'GET /usual', 'GET /usual'])

  fetchPath('/hanging').catch(() => {})
  await expect.poll(() => received).toContain('GET /hanging')
  const answer = fetchPath('/hanging')
  await expect.poll(() => received.filter(requestLine => requestLine === 'GET /hanging')).toHaveLength(2)
  expect(await answer).toEqual({})
  server.closeAllConnections()
  server.close()
})

import type { Server } from '../app'
import { App, expect, test } from '../app'
import { addDevice, isTracked } from './inPage'

declare global {
  interface Window {
    longitude: number
  }
}

const path = '/tranManifest/savePoint'
const driver = { driveruserid: 'U3101', drivertel: '13800010001' }

test.use({ permissions: ['geolocation'], geolocation: { longitude: 120, latitude: 30 } })

const startTracking = ({ page }: App) => page.evaluate(driver => device.startTracking(driver), driver)

/** Starts a driver's track on the sign-in screen, as tracking needs no sign-in. */
async function startDriving(app: App) {
  await app.start('morvek')
  await addDevice(app)
  await app.page.evaluate(() => navigator.geolocation.watchPosition(({ coords }) => window.longitude = coords.longitude))
  return startTracking(app)
}

/** Moves the phone to a longitude, and waits until the page has received it. */
async function drive({ page }: App, longitude: number) {
  await page.context().setGeolocation({ longitude, latitude: 30 })
  await page.waitForFunction(longitude => window.longitude === longitude, longitude)
}

const sentLongitudes = (server: Server) => server.requests(path).map(({ longitude }) => longitude)

test('no position is lost when the connection drops, and all are sent before tracking stops', async ({ app, server }) => {
  expect(await startDriving(app)).toBe(true)
  await expect.poll(() => server.requests(path)).toEqual([
    { ...driver, longitude: 120, latitude: 30, speed: null, time: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/) },
  ])

  await expect.poll(() => countUnsent(app)).toBe(0)
  await app.loseNetwork()
  await drive(app, 120.01)
  await drive(app, 120.02)
  await drive(app, 120.03)
  await app.page.evaluate(() => void device.stopTracking())
  await drive(app, 120.04)
  expect(sentLongitudes(server)).toEqual([120])

  await app.page.context().setOffline(false)
  await app.page.evaluate(() => device.stopTracking())
  expect(sentLongitudes(server)).toEqual([120, 120.01, 120.02, 120.03])
  await drive(app, 120.05)
  expect(sentLongitudes(server)).toHaveLength(4)
})

test('after the app is killed, tracking resumes and every position is sent exactly once', async ({ server, playwright }, { project }) => {
  const folder = test.info().outputPath('phone')
  const startApp = async (longitude: number) => {
    const context = await playwright.chromium.launchPersistentContext(folder, { ...project.use, ...project.use.launchOptions, permissions: ['geolocation'], geolocation: { longitude, latitude: 30 } })
    return new App(server, await context.newPage())
  }
  const app = await startApp(120)
  await startDriving(app)
  await expect.poll(() => sentLongitudes(server)).toEqual([120])
  await expect.poll(() => countUnsent(app)).toBe(0)
  await app.loseNetwork()
  await drive(app, 120.01)
  await drive(app, 120.02)
  await expect.poll(() => countUnsent(app)).toBe(2)
  await kill(app)

  const restarted = await startApp(120.03)
  await restarted.start('morvek')
  await expect.poll(() => sentLongitudes(server)).toEqual([120, 120.01, 120.02, 120.03])
  await restarted.page.context().close()
})

/** How many points are kept on the phone. */
function countUnsent({ page }: App) {
  return page.evaluate(() => new Promise<number>((resolve) => {
    const openRequest = indexedDB.open('outbox')
    openRequest.onsuccess = () => {
      const countRequest = openRequest.result.transaction('letters').objectStore('letters').count()
      countRequest.onsuccess = () => resolve(countRequest.result)
    }
  }))
}

/** Kills the browser as a phone kills an app: at once and without any event. */
async function kill({ page }: App) {
  const context = page.context()
  const closed = context.waitForEvent('close')
  const session = await context.browser()!.newBrowserCDPSession()
  const { processInfo } = await session.send('SystemInfo.getProcessInfo')
  process.kill(processInfo.find(({ type }) => type === 'browser')!.id, 'SIGKILL')
  await closed
}

test('a position that the server rejects three times lets the next one pass, and is sent again later', async ({ app, server }) => {
  await app.page.clock.install()
  const refusals = [{ status: 500 }, { code: 500, message: '系统繁忙' }, { status: 200, message: '<html>' }]
  const accepted = { status: 200 }
  for (const reply of [...refusals, accepted])
    server.replyOnce(path, reply)
  await startDriving(app)
  await drive(app, 120.01)
  const sentAfter = async (time: string) => {
    await app.page.clock.fastForward(time)
    return sentLongitudes(server)
  }
  await expect.poll(() => sentAfter('00:30')).toEqual([120, 120, 120, 120.01])
  await expect.poll(() => sentAfter('10:00')).toEqual([120, 120, 120, 120.01, 120])
})

test('tracking that is started twice sends each position once, and ignores small movements', async ({ app, server }) => {
  await startDriving(app)
  await startTracking(app)
  await drive(app, 120.0003)
  await drive(app, 120.01)
  await expect.poll(() => sentLongitudes(server)).toEqual([120, 120.01])
})

test('tracking continues after the phone\'s clock is set back', async ({ app, page, server }) => {
  await page.addInitScript(() => {
    navigator.geolocation.watchPosition = (onPosition) => {
      addEventListener('driven', ({ detail: longitude }: CustomEventInit) => onPosition({ coords: { longitude, latitude: 30, accuracy: 5, speed: null }, timestamp: Date.now() } as GeolocationPosition))
      return 1
    }
  })
  const now = Date.now()
  await page.clock.setSystemTime(now + 48 * 3600_000)
  await app.start('morvek')
  await addDevice(app)
  await startTracking(app)
  const driveTo = (longitude: number) => page.evaluate(detail => dispatchEvent(new CustomEvent('driven', { detail })), longitude)
  await driveTo(120)
  await page.clock.setSystemTime(now)
  await driveTo(120.01)
  await expect.poll(() => sentLongitudes(server)).toEqual([120, 120.01])
})

test('the role hub stops tracking when no transport is under way, but not when their number is missing', async ({ app, server }) => {
  await startDriving(app)
  const sendReply = server.holdReply('/tranManifest/count', { code: '200', data: null })
  await app.signIn('driver', 'morvek')
  await app.receive('/tranManifest/count', sendReply)
  expect(await isTracked(app)).toBe(true)
  server.replyOnce('/tranManifest/count', { code: '200', data: 0 })
  await app.page.reload()
  await app.open('rolepage')
  await expect.poll(() => isTracked(app)).toBe(false)
})

test('a phone with full storage still sends its positions, and stops tracking when told to', async ({ app, page, server }) => {
  await app.start('morvek')
  const browser = await page.context().newCDPSession(page)
  await browser.send('Storage.overrideQuotaForOrigin', { origin: new URL(page.url()).origin, quotaSize: 1 })
  await startDriving(app)
  await drive(app, 120.01)
  await expect.poll(() => sentLongitudes(server)).toEqual([120, 120.01])
  await page.evaluate(() => device.stopTracking())
  expect(await isTracked(app)).toBe(false)
})

test('a phone that can\'t store anything still sends its position, and stops tracking when told to', async ({ app, page, server }) => {
  await page.addInitScript(() => {
    IDBFactory.prototype.open = () => {
      const request = {} as IDBOpenDBRequest
      setTimeout(() => request.onerror!(new Event('error')))
      return request
    }
  })
  await startDriving(app)
  await expect.poll(() => sentLongitudes(server)).toEqual([120])
  expect(await isTracked(app)).toBe(true)
  await page.evaluate(() => device.stopTracking())
  expect(await isTracked(app)).toBe(false)
})

test('tracking that is stopped in one window also stops in the others', async ({ app, context, server }) => {
  await startDriving(app)
  await expect.poll(() => sentLongitudes(server)).toEqual([120])
  const otherWindow = new App(server, await context.newPage())
  await otherWindow.start('morvek')
  await addDevice(otherWindow)
  await otherWindow.page.evaluate(() => device.stopTracking())
  expect(await isTracked(app)).toBe(false)
})

import type { Server } from '../app'
import { App, expect, test } from '../app'
import { addDevice } from './inPage'

declare global {
  interface Window {
    longitude: number
  }
}

const path = '/tranManifest/savePoint'
const driver = { driveruserid: 'U3101', drivertel: '13800010001' }

test.use({ permissions: ['geolocation'], geolocation: { longitude: 120, latitude: 30 } })

const startTracking = ({ page }: App) => page.evaluate(driver => device.startTracking(driver), driver)

/** Starts a driver's track on the sign-in screen: nothing of it needs a sign-in. */
async function startDriving(app: App) {
  await app.start('morvek')
  await addDevice(app)
  await app.page.evaluate(() => navigator.geolocation.watchPosition(({ coords }) => window.longitude = coords.longitude))
  return startTracking(app)
}

/** Drives on to a longitude, and waits until the page has seen it. */
async function drive({ page }: App, longitude: number) {
  await page.context().setGeolocation({ longitude, latitude: 30 })
  await page.waitForFunction(longitude => window.longitude === longitude, longitude)
}

const sent = (server: Server) => server.requests(path).map(({ longitude }) => longitude)

test('a lost connection on the way loses no point, and all are sent before the tracking stops', async ({ app, server }) => {
  expect(await startDriving(app)).toBe(true)
  await expect.poll(() => server.requests(path)).toEqual([
    { ...driver, longitude: 120, latitude: 30, speed: null, time: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/) },
  ])

  await app.page.context().setOffline(true)
  await drive(app, 120.01)
  await drive(app, 120.02)
  await drive(app, 120.03)
  await app.page.evaluate(() => void device.stopTracking())
  await drive(app, 120.04)
  expect(sent(server)).toEqual([120])

  await app.page.context().setOffline(false)
  await app.page.evaluate(() => device.stopTracking())
  expect(sent(server)).toEqual([120, 120.01, 120.02, 120.03])
  await drive(app, 120.05)
  expect(sent(server)).toHaveLength(4)
})

test('a track goes on after the app was closed, with the points that were not sent yet', async ({ app, server }) => {
  await startDriving(app)
  await expect.poll(() => sent(server)).toEqual([120])
  const context = app.page.context()
  await context.setOffline(true)
  await drive(app, 120.01)
  await drive(app, 120.02)
  await app.page.close()
  await context.setOffline(false)
  await context.setGeolocation({ longitude: 120.03, latitude: 30 })
  await new App(server, await context.newPage()).start('morvek')
  await expect.poll(() => sent(server)).toEqual([120, 120.01, 120.02, 120.03])
})

test('a point that the server refuses is given up, one that it could not take is sent again', async ({ app, server }) => {
  await app.page.clock.install()
  server.reply(path, { code: 500, message: '司机与手机号码不一致' })
  server.reply(path, { status: 503 })
  await startDriving(app)
  await expect.poll(() => sent(server)).toEqual([120])
  await drive(app, 120.01)
  await drive(app, 120.02)
  await expect.poll(() => sent(server)).toEqual([120, 120.01])
  await app.page.clock.fastForward(30_000)
  await expect.poll(() => sent(server)).toEqual([120, 120.01, 120.01, 120.02])
})

test('started twice it is one track, and a phone that lies still sends nothing', async ({ app, server }) => {
  await startDriving(app)
  await startTracking(app)
  await drive(app, 120.0003)
  await drive(app, 120.01)
  await expect.poll(() => sent(server)).toEqual([120, 120.01])
})

test('a track ends in the role hub when the transport was ended elsewhere', async ({ app, server }) => {
  await startDriving(app)
  server.reply('/tranManifest/count', { code: '200', data: 0 })
  await app.signIn('driver', 'morvek')
  await expect.poll(() => app.page.evaluate(() => localStorage.getItem('tracks'))).toBe('{}')
})

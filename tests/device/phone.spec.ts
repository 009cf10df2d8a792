import type { App } from '../app'
import { expect, test } from '../app'
import { simulateAndroidPhone } from './androidPhone'
import { addDevice } from './inPage'

const pluginCalls = ({ page }: App, prefix: string) => page.evaluate(prefix => window.phone.calls.filter(name => name.startsWith(prefix)).map(name => name.split('.').at(-1)), prefix)

const driver = { driveruserid: 'U3101', drivertel: '13800010001' }
const path = '/tranManifest/savePoint'
const position = { longitude: 120, latitude: 30, accuracy: 8, speed: 20, time: Date.UTC(2026, 2, 1) }
const service = 'BackgroundGeolocation'

test.beforeEach(({ app }) => simulateAndroidPhone(app))

async function leaveApp(app: App) {
  await app.page.evaluate(() => window.phone.pressBack())
  await app.answer('您确定要退出应用吗?', '退出')
}

const startTracking = ({ page }: App) => page.evaluate(driver => device.startTracking(driver), driver)

test('on the sign-in screen, the phone\'s back key closes the app after a confirmation', async ({ app }) => {
  await app.start()
  await expect.poll(() => pluginCalls(app, 'SplashScreen')).toEqual(['hide'])
  await app.page.evaluate(() => window.phone.pressBack())
  await app.answer('您确定要退出应用吗?', '取消')
  await leaveApp(app)
  await expect.poll(() => pluginCalls(app, 'App.')).toEqual(['addListener', 'exitApp'])
})

test('the phone\'s position is requested only after the user has agreed to the privacy text', async ({ app, page }) => {
  await page.addInitScript(() => navigator.geolocation.getCurrentPosition = () => window.phone.calls.push(`position.${localStorage.viewFlag}`))
  await app.start('morvek', { isFirst: true })
  await expect.poll(() => pluginCalls(app, 'SplashScreen')).toEqual(['hide'])
  await page.getByRole('button', { name: '同意并继续' }).click()
  await expect.poll(() => pluginCalls(app, 'position')).toEqual(['true'])
})

test('a background service tracks the phone until tracking stops, and leaving the app only minimizes it', async ({ app, server }) => {
  await app.start('morvek')
  await addDevice(app)
  expect(await app.page.evaluate(driver => Promise.all([device.startTracking(driver), device.startTracking(driver)]), driver)).toEqual([true, true])
  expect(await pluginCalls(app, service)).toEqual(['requestPermissions', 'start', 'checkPermissions'])
  await app.page.evaluate(position => window.phone.move(position), position)
  await expect.poll(() => server.requests(path)).toEqual([{ ...driver, longitude: 120, latitude: 30, speed: 72, time: '2026-03-01 08:00:00' }])

  await leaveApp(app)
  await expect.poll(() => pluginCalls(app, 'App.')).toEqual(['addListener', 'minimizeApp'])
  await app.page.evaluate(() => device.stopTracking())
  await expect.poll(() => pluginCalls(app, `${service}.stop`)).toEqual(['stop'])
})

test('after the app was closed during a transport, tracking resumes, and a warning leads to the settings', async ({ app, server }) => {
  await app.start('morvek')
  await addDevice(app)
  await startTracking(app)
  await app.page.reload()
  await expect.poll(() => pluginCalls(app, service)).toEqual(['requestPermissions', 'start', 'checkPermissions', 'stop', 'requestPermissions', 'start', 'checkPermissions'])
  await app.answer('运输途中应用曾被关闭', '去设置')
  await expect.poll(() => pluginCalls(app, `${service}.openSettings`)).toEqual(['openSettings'])
  await app.page.evaluate(position => window.phone.move(position), position)
  await expect.poll(() => server.requests(path)).toHaveLength(1)
})

test('a driver who denies access to their position is led to the settings, and tracked once it is allowed', async ({ app, server }) => {
  await app.page.addInitScript(() => window.phone.allows = false)
  await app.signIn('driver', 'morvek', 'driver')
  await app.tap('无法记录运输轨迹，请开启手机的定位功能！')
  await expect.poll(() => pluginCalls(app, `${service}.openSettings`)).toEqual(['openSettings'])
  await app.page.evaluate(() => {
    window.phone.allows = true
    document.dispatchEvent(new Event('visibilitychange'))
  })
  await expect(app.screen.getByText('无法记录运输轨迹')).toHaveCount(0)
  await app.page.evaluate(position => window.phone.move(position), position)
  await expect.poll(() => server.requests(path)).toHaveLength(1)
  expect(await pluginCalls(app, 'crash')).toEqual([])
})

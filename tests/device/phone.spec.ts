import type { App } from '../app'
import { expect, test } from '../app'
import { addDevice } from './inPage'

type Callback = (result?: object, error?: object) => void

declare global {
  interface Window {
    /** What the app asked of the phone, and what it waits for. */
    asked: [what: string, options: object][]
    waiting: Record<string, Callback>
    androidBridge: object
  }
}

/** Surrounds the web view with a phone: its side of Capacitor's bridge. */
function beAPhone() {
  const plugins: Record<string, Record<string, 'promise' | 'callback'>> = {
    App: { addListener: 'callback', exitApp: 'promise' },
    BackgroundGeolocation: { addWatcher: 'callback', removeWatcher: 'promise' },
    SplashScreen: { hide: 'promise' },
    StatusBar: { setStyle: 'promise' },
  }
  window.asked = []
  window.waiting = {}
  window.androidBridge = {}
  window.Capacitor = Object.assign({ isNativePlatform: () => true }, {
    PluginHeaders: Object.entries(plugins).map(([name, methods]) => ({
      name,
      methods: Object.entries(methods).map(([name, rtype]) => ({ name, rtype })),
    })),
    nativePromise: async (plugin: string, method: string, options: object) => void window.asked.push([`${plugin}.${method}`, options]),
    nativeCallback: async (plugin: string, method: string, options: object, callback: Callback) => {
      window.asked.push([`${plugin}.${method}`, options])
      window.waiting[plugin] = callback
      return `${plugin} 1`
    },
  })
}

const asked = ({ page }: App, plugin: string) => page.evaluate(plugin => window.asked.filter(([what]) => what.startsWith(plugin)), plugin)

const driver = { driveruserid: 'U3101', drivertel: '13800010001' }
const path = '/tranManifest/savePoint'

test.beforeEach(({ app }) => app.page.addInitScript(beAPhone))

test('the back key of the phone leaves the app from the sign-in screen, after a question', async ({ app }) => {
  await app.start()
  await expect.poll(() => asked(app, 'SplashScreen')).toHaveLength(1)
  const pressBack = () => app.page.evaluate(() => void window.waiting.App({ canGoBack: false }))

  await pressBack()
  await app.answer('您确定要退出应用吗?', '取消')
  await pressBack()
  await app.answer('您确定要退出应用吗?', '退出')
  await expect.poll(() => asked(app, 'App.exitApp')).toHaveLength(1)
})

test('a locked phone is tracked by its background service, until the track ends', async ({ app, server }) => {
  await app.start('morvek')
  await addDevice(app)
  const started = app.page.evaluate(driver => Promise.all([device.startTracking(driver), device.startTracking(driver)]), driver)
  await expect.poll(() => asked(app, 'BackgroundGeolocation')).toEqual([['BackgroundGeolocation.addWatcher', expect.objectContaining({ backgroundMessage: '正在记录运输轨迹' })]])
  await app.page.evaluate(() => window.waiting.BackgroundGeolocation({ longitude: 120, latitude: 30, accuracy: 8, speed: 20, time: Date.UTC(2026, 2, 1) }))
  expect(await started).toEqual([true, true])

  await app.page.evaluate(() => device.stopTracking())
  expect(server.requests(path)).toEqual([{ ...driver, longitude: 120, latitude: 30, speed: 72, time: '2026-03-01 08:00:00' }])
  await expect.poll(() => asked(app, 'BackgroundGeolocation.removeWatcher')).toEqual([['BackgroundGeolocation.removeWatcher', { id: 'BackgroundGeolocation 1' }]])
})

test('a phone whose positions are switched on after the start is tracked from then on', async ({ app, server }) => {
  await app.start('morvek')
  await addDevice(app)
  const started = app.page.evaluate(driver => device.startTracking(driver), driver)
  await expect.poll(() => asked(app, 'BackgroundGeolocation')).toHaveLength(1)
  await app.page.evaluate(() => window.waiting.BackgroundGeolocation(undefined, { code: 'NOT_AUTHORIZED' }))
  expect(await started).toBe(false)
  await app.page.evaluate(() => window.waiting.BackgroundGeolocation({ longitude: 120, latitude: 30, accuracy: 8, speed: null, time: 1 }))
  await expect.poll(() => server.requests(path)).toHaveLength(1)
})

test('where the background service finds nothing, the open app follows the position itself', async ({ app, server }) => {
  await app.page.context().grantPermissions(['geolocation'])
  await app.page.context().setGeolocation({ longitude: 120.5, latitude: 30.25 })
  await app.page.clock.install()
  await app.start('morvek')
  await addDevice(app)
  const started = app.page.evaluate(driver => device.startTracking(driver), driver)
  await expect.poll(() => asked(app, 'BackgroundGeolocation')).toHaveLength(1)
  await app.page.clock.fastForward(5_000)
  expect(await started).toBe(true)
  await expect.poll(() => server.requests(path)).toEqual([expect.objectContaining({ longitude: 120.5, latitude: 30.25 })])
})

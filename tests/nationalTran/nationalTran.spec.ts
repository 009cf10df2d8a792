import type { App, Server } from '../app'
import { trackedNumber } from '../../server/routes/manifests/locationService'
import { expect, test } from '../app'
import { isTracked } from '../device/inPage'

const tileLabel = '非国家系统企业记录轨迹'

/** The track of the manifest, as its producer sees it. */
async function trackOf(server: Server) {
  const { token } = await server.signIn('producer', 'R37')
  const reply = await server.app.request('/R37/web/tranManifest/getGaodeManageTranPlanLine', {
    method: 'POST',
    headers: { 'authorization': String(token), 'content-type': 'application/json' },
    body: JSON.stringify({ tranmanifestid: '20007' }),
  })
  return (await reply.json()).data
}

async function enterNumber(app: App, number: string) {
  await app.screen.getByLabel('转移联单编号').fill(number)
  await app.tap('运输')
}

test('a phone tracks a manifest\'s transport without an account, even after a restart, until it is stopped', async ({ app, page, server }) => {
  const device = page.waitForRequest('**/mobile/saveDeviceData')
  await app.start('R37')
  await app.tap(tileLabel)
  expect(Object.keys((await device).postDataJSON())).toEqual(['model', 'platform', 'uuid', 'version', 'manufacturer', 'isVirtual', 'serial', 'webViewVersion'])
  await enterNumber(app, trackedNumber())
  await app.waitForScreen('nationalLogin')
  await app.screen.getByLabel('本地号码登录').fill('1650010001')
  await app.tap('登录')
  await app.answer('手机号码有误，请重填')
  await app.screen.getByLabel('本地号码登录').fill('16500100011')
  await app.tap('登录')

  // What was typed before is still there.
  await app.tap('运输')
  await expect(app.screen.getByText('甲城精密机械有限公司')).toBeVisible()
  await app.tap('开始运输')
  await app.answer('请开启手机的定位功能！')
  expect(await isTracked(app)).toBe(false)
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ longitude: 116.61, latitude: 39.82 })
  await app.tap('开始运输')
  await expect(page.getByText('开始运输成功。')).toBeVisible()
  await expect.poll(() => trackOf(server)).toContainEqual({ lng: 116.61, lat: 39.82 })

  await page.reload()
  await app.tap(tileLabel)
  await app.waitForScreen('deil')
  await page.context().setGeolocation({ longitude: 116.72, latitude: 39.78 })
  await expect.poll(() => trackOf(server)).toContainEqual({ lng: 116.72, lat: 39.78 })
  await app.tap('停止')
  await expect(page.getByText('停止运输成功。')).toBeVisible()
  expect(await isTracked(app)).toBe(false)
  await app.tap('返回')
  await app.waitForScreen('nationalTranMain')

  // The next driver has another number.
  await app.screen.getByLabel('手机号码').click()
  await app.screen.getByLabel('本地号码登录').fill('13800010002')
  await app.tap('登录')
  await expect(app.screen.getByLabel('手机号码')).toHaveValue('13800010002')
})

test('tracking that is stopped while it is still being resumed stays stopped', async ({ app, page }) => {
  await page.context().grantPermissions(['geolocation'])
  await page.addInitScript(() => {
    localStorage.setItem('phoneNumber', '"13800010001"')
    const { permissions, geolocation } = navigator
    const [query, watch] = [permissions.query.bind(permissions), geolocation.watchPosition.bind(geolocation)]
    const ready = new Promise(resolve => setTimeout(resolve, 1500))
    permissions.query = name => ready.then(() => query(name))
    geolocation.watchPosition = (...callbacks) => {
      void ready.then(() => watch(...callbacks))
      return 0
    }
  })
  await app.start('R37')
  await app.tap(tileLabel)
  await enterNumber(app, trackedNumber())
  await app.tap('开始运输')
  await expect(page.getByText('开始运输成功。')).toBeVisible()
  await page.reload()
  await app.tap(tileLabel)
  await app.tap('停止')
  await expect(page.getByText('停止运输成功。')).toBeVisible()
  await page.waitForTimeout(1500)
  await app.tap('返回')
  await app.waitForScreen('nationalTranMain')
  expect(await isTracked(app)).toBe(false)
})

test('the user is told if a manifest number is missing, unknown or can\'t be looked up', async ({ app, page }) => {
  await page.addInitScript(() => localStorage.setItem('phoneNumber', '"13800010001"'))
  await app.start('R37')
  await app.tap(tileLabel)
  await app.tap('运输')
  await expect(page.getByText('请输入转移联单编号').last()).toBeVisible()
  await enterNumber(app, '2026/../1?')
  await expect(page.getByText('转移联单数据没有查到。')).toBeVisible()
  await page.route('**/getYcKsld/*', route => route.abort())
  await app.tap('运输')
  await expect(page.getByText('获取信息失败。')).toBeVisible()

  // A reply that comes after the user has left the screen opens nothing.
  let sendReply!: () => void
  await page.route('**/getYcKsld/*', async (route) => {
    await new Promise<void>(resolve => sendReply = resolve)
    await route.continue()
  })
  await enterNumber(app, trackedNumber())
  await app.tap('返回')
  await app.waitForScreen('login')
  await app.receive(`/${trackedNumber()}`, sendReply)
  await app.waitForScreen('login')
})

import type { App } from '../app'
import { manifestNamed, manifests } from '../../server/routes/manifests/manifests'
import { expect, test } from '../app'

const cards = ({ screen }: App) => screen.locator('.card')

/** The provincial number of the first card with this button. */
async function numberWith(app: App, button: string) {
  const card = cards(app).filter({ has: app.page.getByRole('button', { name: button }) }).first()
  return await card.getByRole('heading').textContent() ?? ''
}

test('a producer finds a manifest by its number and opens its hand-over', async ({ app, server }) => {
  await app.signIn('producer', 'morvek', 'tranmanifest', { role: 'cfqy', query: 'E1001' })
  await expect(cards(app)).not.toHaveCount(0)
  const number = await numberWith(app, '转移出库')

  await app.tap(/查询条件/)
  await app.screen.getByPlaceholder('请填写省联单编号').fill(number)
  await app.tap('查询')
  await expect(cards(app)).toHaveCount(1)
  await expect(app.screen.getByText('联单数量：1份')).toBeVisible()
  await expect(cards(app)).toContainText(manifestNamed(server.db('morvek'), number).wasteList[0].wastename)
  expect(server.requests('/tranManifest/1/50')).toMatchObject([{ paperno: number, enterid: 'E1001', dataSource: 'onuse' }])

  await app.tap('转移出库')
  await expect.poll(() => server.requests('/tBasTranManifwaste/wasteList')).toEqual([{ paperno: number }])
})

test('a list that failed to load can be loaded again, and loads its next page on scrolling', async ({ app, server }) => {
  server.replyOnce('/tranManifest/1/5', { code: 500, message: '查询失败' })
  await app.signIn('operator', 'falden', 'tranmanifest', { role: 'jyqy', query: 'E2001', status: 4 })
  await app.tap('加载失败，点击重试')
  await expect(cards(app)).not.toHaveCount(0)
  await cards(app).last().scrollIntoViewIfNeeded()
  await expect.poll(() => server.requests('/tranManifest/2/5')).toMatchObject([{ jenterid: 'E2001', status: '' }])
})

test('an operator sees the manifests that were finished today, and how many there are', async ({ app }) => {
  await app.signIn('operator', 'morvek', 'disposalunit')
  await app.tap(/^1\s*今日已办结联单/)
  await expect(app.screen.getByText('今日已办结联单')).toBeVisible()
  await expect(app.screen.getByText('联单数量：1份')).toBeVisible()
  await expect(cards(app)).toHaveCount(1)
})

test('the keeper of a warehouse gets the manifests of that warehouse, however the list was opened', async ({ app, server }) => {
  await app.signIn('warehouse', 'belmar', 'tranmanifest', { role: 'cfqy', query: 'E6001', status: '4' })
  await expect(cards(app)).toHaveCount(1)
  expect(server.requests('/tranManifest/1/5')).toMatchObject([{ manageWarehouseId: 'U6001', instatus: '1', status: '4' }])
  await app.tap(/查询条件/)
  await expect(app.screen.getByText('移出单位').first()).toBeVisible()
  await expect(app.screen.getByText('联单状态')).toHaveCount(0)
})

test('a warehouse finds a hand-over that is missing on the national platform, and reports it again', async ({ app, server }) => {
  const manifest = manifests(server.db('belmar')).find(({ warehouseId, status }) => warehouseId && status === '1')!
  Object.assign(manifest, { status: '2', sendstatus: '0' })
  await app.signIn('warehouse', 'belmar', 'tranmanifest', { status: '1' })
  await expect(app.screen.getByText('没有符合条件的联单')).toBeVisible()
  await app.tap(/查询条件/)
  await app.choose('联单状态', '全部')
  await app.tap('查询')
  await app.card(manifest.paperno).getByRole('button', { name: '重新报送转移出库' }).click()
  await app.report()
  await expect(app.card(manifest.paperno).getByRole('button')).toHaveText(['详情'])
  expect(manifest.sendstatus).toBe('1')
})

test('a search by an authority covers only its own province', async ({ app, server }) => {
  await app.signIn('city', 'dunmar', 'tranmanifest')
  await expect(cards(app)).not.toHaveCount(0)
  await app.tap('查询')
  await expect.poll(() => server.requests('/tranManifest/1/5')).toMatchObject([{ provincecode: '' }, { provincecode: '660000' }])
})

test('a manifest is reported on the national platform\'s page, which can be reloaded if it fails to load', async ({ app, page }) => {
  await page.route('**/indexApp.html?*', route => route.abort(), { times: 1 })
  await app.signIn('producer', 'pelvar', 'tranmanifest', { role: 'cfqy', query: 'E1001', status: '0' })
  const number = await numberWith(app, '重新报送填领联单')
  await app.tap('重新报送填领联单')

  const form = app.page.frameLocator('iframe').getByRole('button', { name: '报送国家平台' })
  await expect(app.page.locator('.van-loading')).toHaveCount(0)
  await expect(form).toHaveCount(0)
  await app.page.getByRole('button', { name: '重新加载' }).click()
  const close = app.page.getByRole('button', { name: '点击[报送国家平台]后再关闭本页面' })
  await form.click()
  await close.click()
  await app.answer('是否点击[报送国家平台]', '未报送')
  await close.click()
  await app.answer('是否点击[报送国家平台]', '已报送')
  await expect(close).toHaveCount(0)
  await expect(app.card(number)).toBeVisible()
  await expect(app.screen.getByRole('button', { name: '重新报送填领联单' })).toHaveCount(0)
})

test('in the national edition the server reports the end of a transport, and a failure can be retried', async ({ app, server }) => {
  await app.signIn('operator', 'R37', 'tranmanifest', { role: 'jyqydb', query: 'E2001' })
  const number = await numberWith(app, '重新报送结束运输')
  server.replyOnce('/tBasTranManifest/manifestEndYS', { code: 500, message: '国家平台无响应' })
  await app.tap('重新报送结束运输')
  await app.answer(/报送失败！.*国家平台无响应/)
  await app.tap('重新报送结束运输')
  await app.answer('重新报送运输结束成功！')
  await expect(app.card(number).getByRole('button')).toHaveText(['详情', '联单办结'])
})

test('in the national edition, reporting a manifest again leads a producer home, but not an operator', async ({ phone, server }) => {
  const unreported = manifests(server.db('R37')).filter(({ enterid, status, resPaperno }) => enterid === 'E1001' && status === '0' && !resPaperno)
  const operator = await phone('operator', 'R37', 'disposalunit')
  unreported[0].enterid = 'E2001'
  await operator.open('tranmanifest', { role: 'jyqy', query: 'E2001', status: '0', type: 'tranout' })
  await operator.tap('重新报送填领联单')
  await operator.answer('重新报送产废填领联单成功！')
  await expect(operator.screen.getByRole('button', { name: '重新报送填领联单' })).toHaveCount(0)
  await operator.waitForScreen('tranmanifest')

  Object.assign(unreported[0], { enterid: 'E1001', resPaperno: '' })
  const producer = await phone('producer', 'R37', 'productwaste')
  await producer.open('tranmanifest', { role: 'cfqy', query: 'E1001', status: '0' })
  await producer.tap('重新报送填领联单')
  await producer.answer('重新报送产废填领联单成功！')
  await producer.waitForScreen('productwaste')
})

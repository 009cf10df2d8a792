import type { App } from '../app'
import { demoPassword } from '../../server/people'
import { manifestNamed } from '../../server/routes/manifests/manifests'
import { expect, test } from '../app'
import { isTracked } from '../device/inPage'

const start = '/tranManifest/startTran'
const end = '/tranManifest/finishOneTran'
const track = '/tranManifest/savePoint'

test.use({ permissions: ['geolocation'], geolocation: { longitude: 116.4, latitude: 39.9 } })

const fillRoute = (app: App, places: string) => app.screen.getByLabel('经由地').fill(places)

/** Checks that the national platform's page shows the step, and closes it. The page lies above any screen. */
async function report(app: App, step: string) {
  await expect(app.page.frameLocator('iframe').locator('li.done').last()).toHaveText(step)
  await app.page.getByRole('button', { name: '点击[报送国家平台]后再关闭本页面' }).click()
  await app.answer('是否点击[报送国家平台]', '已报送')
}

test('a driver starts and ends a transport, and the phone tracks it in between', async ({ app, server }) => {
  await app.signIn('driver2', 'morvek', 'driver')
  await app.tap(/^1\s*待运输联单/)
  await app.waitForScreen('drivertranstart')
  await app.tap('开启转移')
  await app.answer('请填写运输经由地!')
  await fillRoute(app, '甲港高速\n')
  server.replyOnce(start, { code: '500', message: '联单正在变更' })
  await app.tap('开启转移')
  await app.answer('联单正在变更')
  expect(await isTracked(app)).toBe(false)

  // What was filled in is still there after a look at the detail.
  await app.tap('详情')
  await app.waitForScreen('toTranmanifestDetail')
  await app.tap('返回')
  await app.tap('开启转移')
  await app.waitForScreen('driver')
  await app.answer('开启转移成功！')
  await report(app, '开始运输')
  expect(server.requests(start).at(-1)).toEqual({ driveruserid: 'U3102', overPoint: 0, longitude: '', latitude: '', others: '甲港高速', manifestid: '20006', outLongitude: '', outLatitude: '' })
  await expect.poll(() => server.requests(track)).toMatchObject([{ driveruserid: 'U3102', drivertel: '13800010002', longitude: 116.4 }])

  await app.tap(/^1\s*待结束联单/)
  await app.waitForScreen('drivertranfinish')
  await app.tap('结束运输')
  await app.answer(`是否确定结束联单${manifestNamed(server.db('morvek'), '20006').paperno}的运输？`, '取消')
  server.replyOnce(end, { code: '500', message: '车辆还在途中' })
  await app.tap('结束运输')
  await app.answer('是否确定结束联单')
  await app.answer(/结束运输失败！车辆还在途中/)
  await app.tap('结束运输')
  await app.answer('是否确定结束联单')
  await app.answer('结束运输成功！')
  expect(server.requests(end)).toHaveLength(2)
  await report(app, '运输结束')
  await expect(app.screen.getByRole('button', { name: /待结束联单/ })).toHaveText('0待结束联单')
  expect(manifestNamed(server.db('morvek'), '20006')).toMatchObject({ status: '4', sendstatus: '2', others: '甲港高速' })
  expect(server.requests('/trandriver/tranRectify')).toEqual([{ manifestId: '20006' }])
  await expect.poll(() => isTracked(app)).toBe(false)
})

test('the phone is tracked until the last transport has ended, even after a visit to the role hub', async ({ app, page, server }) => {
  await app.signIn('driver', 'R37')
  await app.waitForScreen('driver')
  await page.goBack()
  await app.waitForScreen('rolepage')
  await app.tap('司机')
  await app.tap('结束运输')
  const card = app.card(manifestNamed(server.db('R37'), '20007').paperno)
  await expect(card).toContainText(/废切削液.*2.1吨.*废抹布.*0.35吨/)
  await card.getByRole('button', { name: '结束运输' }).click()
  await app.answer('是否确定结束联单')
  await app.answer('结束运输成功！')
  await expect.poll(() => server.requests('/tBasTranManifest/manifestEndYS')).toEqual([{ pkId: '20007' }])
  await expect(app.screen.getByRole('button', { name: /待结束联单/ })).toHaveText('1待结束联单')
  expect(await isTracked(app)).toBe(true)

  await app.tap('结束运输')
  await app.tap('一键结束运输')
  await app.answer('是否确定一键结束列表中所有运输中的联单，否则选择取消。')
  await app.answer('结束运输成功！')
  await app.waitForScreen('driver')
  expect(server.requests('/tranManifest/finishMultipleTran')).toEqual([['20008']])
  await expect.poll(() => isTracked(app)).toBe(false)
})

test('ending all transports at once affects only those that were listed when the driver asked for it', async ({ app, server }) => {
  await app.signIn('driver', 'R37', 'drivertranfinish')
  await app.tap('一键结束运输')
  // Another transport of the driver is started elsewhere, and the app returns to the foreground.
  Object.assign(manifestNamed(server.db('R37'), '20005'), { status: '3', sendstatus: '5' })
  await app.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(app.screen.locator('.card')).toHaveCount(3)
  await app.answer('是否确定一键结束列表中所有运输中的联单')
  await app.answer('结束运输成功！')
  expect(server.requests('/tranManifest/finishMultipleTran')).toEqual([['20007', '20008']])
  await expect.poll(() => isTracked(app)).toBe(true)
})

test('when another user signs in, the phone stops tracking a driver whose transports have ended', async ({ app, server }) => {
  await app.signIn('driver', 'R37', 'driver')
  await expect.poll(() => isTracked(app)).toBe(true)
  // The driver goes on with their own phone, and ends the transports there.
  ;['20007', '20008'].forEach(id => manifestNamed(server.db('R37'), id).status = '4')
  await app.open('login')
  await app.fillIn('jyqy', demoPassword)
  await app.tap('登录')
  await expect.poll(() => isTracked(app)).toBe(false)
})

test('an official who signs in on a driver\'s phone isn\'t treated as the driver, even without a user id', async ({ app, page, server }) => {
  await app.signIn('driver', 'falden', 'driver')
  await expect.poll(() => isTracked(app)).toBe(true)
  const { user, ...others } = await server.signIn('county', 'falden')
  const records = { ...others, user: { ...user as object, id: undefined } }
  await page.evaluate(records => Object.entries(records).forEach(([key, value]) => localStorage.setItem(key, JSON.stringify(value))), records)
  await page.reload()
  await app.open('rolepage')
  await expect.poll(() => server.requests('/tranManifest/count').at(-1)).toEqual({ role: 'sj', query: 'U3101', status: 3 })
  await app.waitForSentRequests()
  await app.waitForScreen('rolepage')
  expect(await isTracked(app)).toBe(true)
  expect(server.requests('/tranManifest/count').every(({ query }) => query)).toBe(true)
})

test('the driver\'s home warns if the phone denies its position, and tracking starts once it is allowed', async ({ app, page, server }) => {
  await page.context().clearPermissions()
  await app.signIn('driver', 'pelvar', 'driver')
  const notice = app.screen.getByRole('button', { name: '请开启手机的定位功能' })
  await expect(notice).toBeVisible()
  expect(server.requests(track)).toEqual([])
  await page.context().grantPermissions(['geolocation'])
  await notice.click()
  await expect(notice).toHaveCount(0)
  await expect.poll(() => server.requests(track)).toHaveLength(1)
})

test('a transport is ended only after all its positions have been sent', async ({ app, page, server }) => {
  await app.signIn('driver', 'pelvar', 'driver')
  await expect.poll(() => server.requests(track)).toHaveLength(1)
  server.replyOnce(track, { status: 503 })
  await page.context().setGeolocation({ longitude: 116.5, latitude: 39.9 })
  await expect.poll(() => server.requests(track)).toHaveLength(2)
  await app.tap('结束运输')
  await app.screen.getByRole('button', { name: '结束运输' }).first().click()
  await app.answer('是否确定结束联单')
  await app.answer('结束运输成功！')
  const steps = server.requestLog.map(({ path }) => path).filter(path => [track, end].includes(path))
  expect(steps).toEqual([track, track, track, end])
})

test('if the reply to a start or an end is lost, the list and the tracking still match the state on the server', async ({ app, phone, server }) => {
  const loseReply = (path: string, { page } = app) => page.route(`**${path}`, async (route) => {
    await route.fetch()
    await route.abort()
  }, { times: 1 })
  await app.signIn('driver2', 'morvek', 'drivertranstart')
  await fillRoute(app, '甲港高速')
  await loseReply(start)
  await app.tap('开启转移')
  await expect(app.screen.getByText('没有待运输的联单')).toBeVisible()
  await expect.poll(() => server.requests(track)).toHaveLength(1)

  manifestNamed(server.db('morvek'), '20006').sendstatus = '5'
  await app.open('drivertranfinish')
  await loseReply(end)
  await app.tap('结束运输')
  await app.answer('是否确定结束联单')
  await expect(app.screen.getByText('没有运输中的联单')).toBeVisible()
  await expect.poll(() => isTracked(app)).toBe(false)

  const crossProvince = await phone('driver', 'belmar', 'drivertranfinishEnd')
  await loseReply(end, crossProvince)
  await crossProvince.tap('跨省结束运输')
  await crossProvince.answer('是否确定结束联单')
  await expect(crossProvince.screen.getByText('没有符合条件的跨省联单')).toBeVisible()
})

test('if the connection fails while a transport starts, tracking begins once it is back', async ({ app, context, page }) => {
  await app.signIn('driver2', 'morvek', 'drivertranstart')
  await fillRoute(app, '甲港高速')
  await page.route(`**${start}`, async (route) => {
    await route.fetch()
    await context.setOffline(true)
    await route.abort()
  })
  await app.tap('开启转移')
  await expect(page.getByText('网络连接异常')).toBeVisible()
  expect(await isTracked(app)).toBe(false)
  await context.setOffline(false)
  await expect.poll(() => isTracked(app)).toBe(true)
})

test('dunmar: a transport starts with three photos and the position, and isn\'t tracked in the province', async ({ app, server }) => {
  await app.signIn('driver2', 'dunmar', 'drivertranstart')
  await fillRoute(app, '环城路')
  for (const view of ['车辆正面', '车辆整体']) {
    await app.screen.getByLabel(view).setInputFiles('public/icon.svg')
  }
  await app.tap('开启转移')
  await app.answer('请上传图片!')
  await app.screen.getByLabel('封箱之前').setInputFiles('public/icon.svg')
  // The driver has moved on since opening the list.
  await app.page.evaluate(() => {
    navigator.geolocation.getCurrentPosition = onSuccess => onSuccess({ coords: { longitude: 116.5, latitude: 39.8 } } as GeolocationPosition)
    dispatchEvent(new Event('online'))
  })
  await app.tap('开启转移')
  await app.answer('开启转移成功！')

  const [sent] = server.requests(start)
  expect(sent).toMatchObject({ outLongitude: 116.5, outLatitude: 39.8 })
  expect(JSON.parse(sent.imglist)).toEqual(Array.from({ length: 3 }, () => expect.objectContaining({ filePath: expect.any(String) })))
  expect(await isTracked(app)).toBe(false)

  // The phone tracks all other transports.
  await report(app, '开始运输')
  manifestNamed(server.db('dunmar'), '20006').tranManifestType = '4'
  await app.open('drivertranfinish')
  await app.tap('返回')
  await expect.poll(() => isTracked(app)).toBe(true)
})

test('ostrel: starting all transports at once stops at one that is refused, and can be continued', async ({ app, server }) => {
  Object.assign(manifestNamed(server.db('ostrel'), '20006'), { drivertel: '13800010001' })
  await app.signIn('driver', 'ostrel', 'drivertranstart')
  await app.screen.getByLabel('经由地').first().fill('环城路')
  await expect(app.screen.getByRole('button', { name: '拒收' })).toHaveCount(0)
  await app.tap('一键开启转移')
  await app.answer('请填写运输经由地!')
  await app.screen.getByLabel('经由地').last().fill('甲港高速')

  server.replyOnce(start, {})
  server.replyOnce(start, { code: '500', message: '联单正在变更' })
  await app.tap('一键开启转移')
  await app.answer('联单正在变更')
  await expect(app.screen.getByLabel('经由地')).toHaveValue('甲港高速')
  await app.tap('一键开启转移')
  await app.answer('开启转移成功！')
  expect(['20005', '20006'].map(id => manifestNamed(server.db('ostrel'), id).status)).toEqual(['3', '3'])
  await expect(app.page.getByRole('dialog')).toHaveCount(0)
})

test('a driver who refuses waste must give a reason, which the producer sees on the cancelled manifest', async ({ app, phone, server }) => {
  const cancel = '/tBasTranManifest/manifestCancel/20005'
  await app.signIn('driver', 'pelvar', 'drivertranstart')
  await app.tap('拒收')
  const sheet = app.screen.getByRole('dialog')
  const refuse = () => sheet.getByRole('button', { name: '拒收' }).click()
  await refuse()
  await app.answer('请填写拒收原因!')
  await sheet.getByLabel('拒收原因').fill('包装桶渗漏')
  server.replyOnce(cancel, { code: 500, message: '稍后再试' })
  await refuse()
  await app.answer('稍后再试')
  await refuse()
  await app.waitForScreen('driver')
  await app.answer('拒收成功！')
  await expect(app.page.frameLocator('iframe').getByText('联单已注销')).toBeVisible()
  expect(server.requests(cancel).at(-1)).toEqual({ auditRemark: '包装桶渗漏', driverRefuse: '1' })
  expect(manifestNamed(server.db('pelvar'), '20005')).toMatchObject({ status: '7', driverRefuse: '1' })

  const producer = await phone('producer', 'pelvar', 'productwaste')
  await producer.open('tranmanifest', { role: 'cfqy', query: 'E1001', status: '7' })
  await producer.card('司机拒收').first().getByRole('button', { name: '详情' }).click()
  await expect(producer.card('拒收原因')).toContainText(/姓名马力.*拒收原因包装桶渗漏/)
})

test('in the national edition, a driver is warned when they leave the province of their transport', async ({ app, page, server }) => {
  await page.clock.install()
  await app.signIn('driver', 'R37', 'driver')
  server.replyOnce('/tranManifest/getGaodeManageTranPlanLine', { code: 200, data: [{ lng: 115.5, lat: 39.4 }] })
  await expect.poll(() => isTracked(app)).toBe(true)
  await page.clock.runFor(1_200_000)
  await expect(page.getByText('您当前位置已不在省内，请注意！')).toBeVisible()
})

test('a hand-over missing on the national platform can be reported again, and the form keeps its entries', async ({ app, server }) => {
  await app.signIn('driver2', 'R37', 'drivertranstart')
  await fillRoute(app, '甲港高速')
  await app.tap('重新报送出库')
  await app.answer('重新报送联单出库成功！')
  await expect(app.screen.getByRole('button', { name: '重新报送出库' })).toHaveCount(0)
  await expect(app.screen.getByLabel('经由地')).toHaveValue('甲港高速')
  const { paperno } = manifestNamed(server.db('R37'), '20006')
  expect(server.requests('/tBasTranManifest/sendManifest')).toEqual([{ paperno, sendType: 'cf', countrycode: '660101', tranManifestType: '1' }])
})

test('a transport opened by its manifest number is ended without a report to the national platform', async ({ app, server }) => {
  const { paperno } = manifestNamed(server.db('falden'), '20007')
  await app.signIn('driver', 'falden', 'drivertranfinishone', { paperno })
  await app.tap('结束运输')
  await app.answer('是否确定结束联单')
  await app.answer('结束运输成功！')
  await app.waitForScreen('driver')
  expect(manifestNamed(server.db('falden'), '20007').status).toBe('4')
  expect(server.requests('/tBasTranManifest/sendManifest')).toEqual([])
})

test('a driver is told that there are no transports, even if the reply has no data', async ({ app, page }) => {
  await app.signIn('driver', 'dunmar', 'driverinfo')
  await page.route('**/tranManifest/1/100', route => route.fulfill({ json: { code: 200, data: null } }))
  for (const [screen, text] of [['drivertranstart', '没有待运输的联单'], ['drivertranfinish', '没有运输中的联单']]) {
    await app.open(screen)
    await expect(app.screen.getByText(text)).toBeVisible()
  }
})

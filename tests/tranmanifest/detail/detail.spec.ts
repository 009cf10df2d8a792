import type { Edition } from '../../../src/records/editions'
import type { App } from '../../app'
import { manifestNamed } from '../../../server/routes/manifests/manifests'
import { now } from '../../../src/records/dates'
import { expect, test } from '../../app'

const linePath = '/tranManifest/getGaodeManageTranPlanLine'

const routeLine = ({ screen }: App, color = '#3366FF') => screen.locator(`path[stroke="${color}"]`)

test('a producer sees the route, the steps and the reception of a finished manifest, and its QR code', async ({ app }) => {
  await app.signIn('producer', 'morvek', 'tranmanifest', { role: 'cfqy', query: 'E1001', status: 5 })
  const card = app.card('已办结').first()
  const number = await card.getByRole('heading').textContent()
  await card.getByRole('button', { name: '详情' }).click()

  await app.waitForScreen('toTranmanifestDetail')
  await expect(routeLine(app)).toBeVisible()
  const waste = app.card('接收情况').first()
  await expect(waste).toContainText(/处理意见接受是否存在重大差异否接收目的利用/)
  await expect(app.screen.getByRole('listitem').first()).toContainText('经营单位办结')

  const national = await app.screen.getByText('国家编号').locator('..').locator('.value').textContent()
  await app.tap('联单二维码')
  await expect(app.screen.getByRole('dialog')).toContainText(national!)
  await app.page.goBack()
  await expect(app.screen.getByRole('dialog')).toBeHidden()
  await app.tap('返回')
  await app.waitForScreen('tranmanifest')
  await expect(app.screen).toContainText(number!)
})

test('the steps of a transfer of waste cleared as it arises can be hidden and shown again', async ({ app }) => {
  await app.signIn('producer', 'dunmar', 'toProductTranDetail', { tranmanifestid: '20017' })
  const steps = app.screen.getByRole('listitem')
  await expect(steps).toHaveCount(6)
  await expect(steps.first()).toContainText('接收量0.3吨')
  await expect(steps.last()).toContainText(/废物俗称废矿物油.*移出量0.3吨包装类型圆桶包装个数1个.*联系人手机13900010001/)
  await app.tap('隐藏')
  await expect(steps).toHaveCount(0)
  await app.tap('显示')
  await expect(steps).toHaveCount(6)
})

test('details that failed to load can be loaded again', async ({ app, server }) => {
  server.replyOnce('/tranManifest/getTranPlan3/20011', { code: 500, message: '系统繁忙' })
  await app.signIn('operator', 'falden', 'toTranmanifestDetail', { tranmanifestid: '20011' })
  await app.answer('系统繁忙')
  await app.tap('加载失败，点击重试')
  await expect(app.screen.getByText('联单进度')).toBeVisible()
})

test('after returning to the app, the steps show what has happened meanwhile', async ({ app, page, server }) => {
  await app.signIn('county', 'pelvar', 'toTranmanifestDetail', { tranmanifestid: '20007' })
  const lastStep = app.screen.getByRole('listitem').first()
  await expect(lastStep).toContainText('司机开始运输')
  Object.assign(manifestNamed(server.db('pelvar'), '20007'), { status: '4' })
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(lastStep).toContainText('司机结束运输')
})

test('the planned route of a transport that hasn\'t started is dashed and has no arrows, and gives way to the track once it has', async ({ app, page, server }) => {
  const arrows = app.screen.locator('path[fill="pink"]:not([d="M0 0"])')
  await app.signIn('producer', 'falden', 'toTranmanifestDetail', { tranmanifestid: '20001' })
  await expect(routeLine(app)).toHaveAttribute('stroke-dasharray', /./)
  await expect(arrows).toHaveCount(0)

  const planned = await routeLine(app).getAttribute('d')
  Object.assign(manifestNamed(server.db('falden'), '20001'), { status: '3', starttime: now() })
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(routeLine(app)).not.toHaveAttribute('stroke-dasharray', /./)
  await expect(routeLine(app)).not.toHaveAttribute('d', planned!)

  await app.open('toTranmanifestDetail', { tranmanifestid: '20011' })
  await expect(arrows).toHaveCount(1)
  await expect(routeLine(app)).not.toHaveAttribute('stroke-dasharray', /./)
})

const lineRequests: [Edition, string][] = [['belmar', '/tranManifest/getGaodeLine'], ['pelvar', linePath]]

for (const [edition, path] of lineRequests) {
  test(`${edition}: the route of a transport is refreshed until the user leaves the screen`, async ({ app, page, server }) => {
    const track = [{ lng: 116.4, lat: 39.9 }, { lng: 116.46, lat: 39.88 }, { lng: 116.55, lat: 39.84 }]
    for (const points of [track.slice(0, 2), track.slice(0, 2), track.slice(0, 1), track])
      server.replyOnce(path, { code: 200, data: points })
    const requestCount = () => server.requests(path).length
    const nearby = page.waitForRequest(/tiles\/16\//)
    await page.clock.install()
    await app.signIn('county', edition)
    await app.open('toTranmanifestDetail', { tranmanifestid: '20007' })
    await nearby
    const before = await routeLine(app).getAttribute('d')

    await page.clock.runFor(3000)
    await expect.poll(requestCount).toBe(3)
    await expect(routeLine(app)).toHaveAttribute('d', before!)
    await page.clock.runFor(3000)
    await expect(routeLine(app)).not.toHaveAttribute('d', before!)

    await app.tap('返回')
    await app.waitForScreen('rolepage')
    const lastCount = requestCount()
    await page.clock.runFor(9000)
    await app.waitForSentRequests()
    expect(requestCount()).toBe(lastCount)
  })
}

test('refreshing the route pauses while the app is hidden, survives a lost reply and ends with a refusal', async ({ app, page, server }) => {
  const requestCount = () => server.requests(linePath).length
  const setHidden = (hidden: boolean) => page.evaluate((hidden) => {
    Object.defineProperty(document, 'hidden', { configurable: true, value: hidden })
    document.dispatchEvent(new Event('visibilitychange'))
  }, hidden)
  const requestCountAfter = async (time: number) => {
    await page.clock.runFor(time)
    await app.waitForSentRequests()
    return requestCount()
  }
  await page.clock.install()
  await app.signIn('county', 'pelvar')
  await app.open('toTranmanifestDetail', { tranmanifestid: '20007' })
  await expect.poll(requestCount).toBe(2)
  await setHidden(true)
  await page.clock.runFor(3000)
  expect(await requestCountAfter(60_000)).toBe(2)

  server.replyOnce(linePath, { status: 502 })
  server.replyOnce(linePath, { code: 500, message: '没有权限' })
  await setHidden(false)
  await expect.poll(requestCount).toBe(3)
  await expect.poll(() => requestCountAfter(5000)).toBe(4)
  await app.answer('没有权限')
  expect(await requestCountAfter(60_000)).toBe(4)
})

test('a route is recalculated after a confirmation, and stays as it is if the server refuses', async ({ app, server }) => {
  const change = '/tranManifest/changeGaodeManageTranPlanLine'
  await app.signIn('operator', 'ostrel', 'toTranmanifestDetail', { tranmanifestid: '20011' })
  await expect(routeLine(app)).toBeVisible()
  const before = await routeLine(app).getAttribute('d')

  await app.tap('更新轨迹')
  await app.answer('更新轨迹需要一定时间', '取消')
  expect(server.requests(change)).toEqual([])

  server.replyOnce(change, { code: 500, message: '轨迹服务繁忙' })
  await app.tap('更新轨迹')
  await app.answer('更新轨迹需要一定时间', '确认')
  await app.answer('轨迹服务繁忙')
  await expect(routeLine(app)).toHaveAttribute('d', before!)

  server.replyOnce(linePath, { code: 200, data: [{ lng: 116.4, lat: 39.9 }, { lng: 116.5, lat: 39.5 }] })
  await app.tap('更新轨迹')
  await app.answer('更新轨迹需要一定时间', '确认')
  await expect(routeLine(app)).not.toHaveAttribute('d', before!)
  expect(server.requests(change)).toEqual([{ tranmanifestid: '20011' }, { tranmanifestid: '20011' }])
})

test('in the national edition a check every twenty minutes warns if a transport has left its province', async ({ app, page, server }) => {
  const warning = page.getByText('您当前位置已不在省内，请注意！')
  const check = () => page.clock.runFor(1_200_000)
  const lastPoint = (lng: number, lat: number) => server.replyOnce(linePath, { code: 200, data: [{ lng: 116.4, lat: 39.9 }, { lng, lat }] })
  await page.clock.install()
  await app.signIn('producer', 'R37', 'toTranmanifestDetail', { tranmanifestid: '20011' })
  await expect(routeLine(app)).toBeVisible()

  lastPoint(117.3, 39.66)
  await app.receive('/map/boundary?keyword=660000', check)
  await expect(warning).toHaveCount(0)
  await expect(routeLine(app)).toBeVisible()

  lastPoint(115.52, 39.42)
  await check()
  await expect(warning).toBeVisible()
  await expect(routeLine(app, 'red')).toBeVisible()

  // Across provinces there is nothing to check.
  await app.open('toTranmanifestDetail', { tranmanifestid: '20013' })
  await expect(routeLine(app)).toBeVisible()
  const before = server.requests(linePath).length
  await app.receive('/getTranPlan3/20013', check)
  expect(server.requests(linePath)).toHaveLength(before)
})

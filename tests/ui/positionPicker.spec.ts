import type { App } from '../app'
import { assessors } from '../../server/routes/assessments/assessors'
import { expect, test } from '../app'

async function openMap(app: App, enterprise: string) {
  await app.card(enterprise).getByRole('button', { name: '填报' }).click()
}

const shownPosition = (app: App) => Promise.all(['纬度', '经度'].map(async label => Number(await app.screen.getByLabel(label).inputValue())))

test('a place is picked by a tap, by moving the map, or from a search', async ({ phone }) => {
  const app = await phone('inspector3', 'R37', 'businessEstimateMeasures')
  await openMap(app, '甲城精密机械有限公司')
  const map = app.screen.getByRole('application', { name: '地图' })
  const pin = map.locator('.map-pin')
  await expect(pin).toBeVisible()
  expect(await shownPosition(app)).toEqual([39.914, 116.4125])

  const { x, y, width, height } = (await map.boundingBox())!
  const [centreX, centreY] = [x + width / 2, y + height / 2]
  const pinIsInTheMiddle = () => expect.poll(async () => {
    const box = (await pin.boundingBox())!
    return Math.abs(box.x + box.width / 2 - centreX)
  }).toBeLessThan(2)
  await pinIsInTheMiddle()
  await app.page.mouse.click(centreX + 60, centreY)
  await expect.poll(async () => (await shownPosition(app))[1]).toBeGreaterThan(116.42)
  await pinIsInTheMiddle()
  const [, tapped] = await shownPosition(app)

  await app.page.mouse.move(centreX, centreY + 60)
  await app.page.mouse.down()
  await app.page.mouse.move(centreX - 80, centreY + 60, { steps: 5 })
  await app.page.mouse.up()
  await expect.poll(async () => (await shownPosition(app))[1]).toBeGreaterThan(tapped + 0.02)
  await pinIsInTheMiddle()

  await app.screen.getByPlaceholder('请输入地点').fill('没有的路')
  await app.tap('搜索')
  await expect(app.screen.getByText('没有找到这个地点')).toBeVisible()
  await app.page.route('**/map/place?*', route => route.abort(), { times: 1 })
  await app.screen.getByPlaceholder('请输入地点').fill('环湖东路')
  await app.tap('搜索')
  await expect(app.screen.getByText('没有找到这个地点')).toBeHidden()
  await app.tap('搜索')
  await app.screen.getByRole('option', { name: '东湖顺达汽车维修有限公司' }).click()
  await expect.poll(() => shownPosition(app)).toEqual([39.9, 116.39])
  await expect(app.screen.getByRole('listbox')).toBeHidden()
  await app.tap('搜索')
  await expect(app.screen.getByRole('listbox')).toBeVisible()
  await expect(map.locator('.map-marker')).not.toHaveCount(0)
  await app.page.route('**/map/place?*', route => route.abort())
  await app.screen.getByPlaceholder('请输入地点').fill('没有的路')
  await app.tap('搜索')
  await expect(map.locator('.map-marker')).toHaveCount(0)
})

test('one finger scrolls the form, two move the map, and neither changes the enterprise\'s position', async ({ phone }) => {
  const app = await phone('inspector3', 'R37', 'businessEstimateMeasures')
  await openMap(app, '甲城精密机械有限公司')
  const map = app.screen.getByRole('application', { name: '地图' })
  const pin = map.locator('.map-pin')
  await expect(pin).toBeVisible()
  const before = await shownPosition(app)
  const topOf = () => map.evaluate(map => map.getBoundingClientRect().y)
  /** Reads both positions at the same moment, as the form may still be scrolling. */
  const pinOnMap = () => map.evaluate(map => map.querySelector('.map-pin')!.getBoundingClientRect().y - map.getBoundingClientRect().y)
  const touchScreen = await app.page.context().newCDPSession(app.page)

  async function dragUp(...fingers: number[]) {
    const start = await topOf() + 150
    const touchPoints = (moved: number) => fingers.map((x, id) => ({ x, y: start - moved, id }))
    await touchScreen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: touchPoints(0) })
    for (const moved of [20, 40, 60, 80])
      await touchScreen.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: touchPoints(moved) })
    await touchScreen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  }

  // The map moves until it has its size.
  const isStill = async () => await pinOnMap() === await app.page.waitForTimeout(200).then(pinOnMap)
  await expect.poll(isStill).toBe(true)
  const [top, pinBefore] = [await topOf(), await pinOnMap()]
  const { width } = (await map.boundingBox())!
  await dragUp(width / 2)
  await expect.poll(topOf).toBeLessThan(top - 30)
  expect(await pinOnMap()).toBeCloseTo(pinBefore)
  await dragUp(100, 200)
  await expect.poll(pinOnMap).toBeLessThan(pinBefore - 30)
  expect(await shownPosition(app)).toEqual(before)
})

test('a map that failed to load can be loaded again', async ({ phone }) => {
  const app = await phone('inspector3', 'R37', 'businessEstimateMeasures')
  await app.page.route('**/reverse_geocoding/**', route => route.abort(), { times: 1 })
  await openMap(app, '甲城精密机械有限公司')
  await app.tap('重试')
  await expect(app.screen.locator('.map-pin')).toBeVisible()
})

test('an enterprise whose address can\'t be located can be recorded without a position', async ({ phone, server }) => {
  const [registered] = assessors(server.db('R37'))
  assessors(server.db('R37')).push({ ...registered, creatorId: 'U8005' })
  const app = await phone('national', 'R37', 'businessEstimateMeasures')
  await app.page.mouse.wheel(0, 5000)
  await openMap(app, '河东印刷包装有限公司')
  await app.answer('未找到该地址的位置')
  await expect(app.screen.getByRole('button', { name: '定位到当前位置' })).toBeVisible()
  await app.tap('确认继续')
  await app.waitForScreen('businessMeasureAdd')
  expect(server.requests('/tuseDisposalInfo/saveEnterPrise')[0].enterLat).toBeUndefined()
})

import type { App } from '../app'
import { manifests } from '../../server/routes/manifests/manifests'
import { planNumber } from '../../server/routes/plans/plans'
import { expect, signInToFirstGeneration, test } from '../unloaded'

/** Finds the manifest in a list of either generation. */
async function find(app: App, paperno: string, list: string, { tab, ...params }: Record<string, string> = {}) {
  // A list that is already shown wouldn't be reloaded.
  await app.open('loginSecound')
  await app.open(list, params)
  await app.waitForScreen(list)
  if (tab)
    await app.screen.getByRole('tab', { name: tab }).click()
  await expect(app.card(paperno), `${list} ${tab ?? ''}`).toBeVisible()
  return app.card(paperno)
}

test('a manifest handled in the first generation of screens shows its status in both generations', async ({ phone, server }) => {
  test.setTimeout(180_000)
  const signInBoth = async (who: string) => {
    const app = await phone(who, 'morvek')
    await signInToFirstGeneration(app, who, 'morvek')
    return app
  }
  const producer = await signInBoth('producer')
  await fillIn(producer)
  const [manifest] = manifests(server.db('morvek'))
  const { paperno } = manifest

  const operator = await signInBoth('operator')
  /** Checks the status in the lists of the current generation. */
  async function expectStatus(status: string) {
    await expect(await find(producer, paperno, 'tranmanifest', { role: 'cfqy', query: 'E1001' })).toContainText(status)
    await expect(await find(operator, paperno, 'tranmanifest', { role: 'jyqy', query: 'E2001' })).toContainText(status)
  }
  await find(producer, paperno, 'statisticsReportList', { tab: '待派遣' })
  await expectStatus('待派遣')

  const driver = await signInBoth('driver')
  await find(driver, paperno, 'tranmanifest', { role: 'sjjd', query: 'U3101' })
  await take(driver, paperno)
  await find(driver, paperno, 'driverManifestList', { tab: '待出库' })
  await expectStatus('待出库')

  await load(producer, paperno)
  await find(producer, paperno, 'statisticsReportList', { tab: '待运输' })
  await expectStatus('待运输')
  await find(driver, paperno, 'drivertranstart')

  await startTransport(driver, paperno)
  await find(producer, paperno, 'statisticsReportList', { tab: '运输中' })
  await expectStatus('运输中')
  await producer.card(paperno).getByRole('button', { name: '详情' }).click()
  await expect(producer.screen.locator('.leaflet-overlay-pane path:not([d="M0 0"])').first()).toBeVisible()
  await find(driver, paperno, 'drivertranfinish')

  await arrive(driver, paperno)
  await find(driver, paperno, 'driverManifestList', { tab: '已运输' })
  await find(driver, paperno, 'tranmanifest', { role: 'lsldsj', query: 'U3101' })
  await expectStatus('待办结')

  await receive(operator, paperno)
  await find(operator, paperno, 'jymkCoupletStatisticsList', { tab: '已办结' })
  await find(producer, paperno, 'statisticsReportList', { tab: '已办结' })
  await expectStatus('已办结')
  expect(manifest).toMatchObject({ status: '5', sendstatus: '3', resPaperno: expect.any(String) })
})

/** The producer files the manifest from two ledger entries. */
async function fillIn(producer: App) {
  await producer.tap('产废单位')
  await producer.tap('填领联单')
  await producer.card(planNumber('1001')).click()
  await producer.card('废矿物油').getByRole('button', { name: '填领联单' }).click()
  await producer.tap('选择台账')
  const quantities = producer.screen.getByLabel('出库量')
  await quantities.first().fill('0.5')
  await quantities.nth(1).fill('0.25')
  await producer.tap('确定')
  await producer.choose('运输单位', '丙运危险品运输有限公司')
  await producer.choose('性质', '毒性')
  await producer.choose('形态', 'L液态')
  await producer.choose('包装类型', '圆桶')
  await producer.screen.getByLabel('包装个数').fill('2')
  await producer.choose('运输方式', '道路运输')
  await producer.tap('提交')
  await producer.answer('本次移出量为 0.75 吨', '提交')
  await producer.answer('联单提交成功')
}

/** A driver takes the manifest, with a vehicle and an escort of the transport unit. */
async function take(driver: App, paperno: string) {
  await driver.open('newDriver')
  await driver.tap('接单')
  await driver.waitForScreen('tranUnitInfo')
  await driver.card('丙运危险品运输有限公司').click()
  await driver.card(paperno).click()
  await driver.choose('押运员', '高护')
  await driver.choose('运输车辆', '青A3D021')
  await driver.tap('接单')
  await driver.answer('是否确认接单？')
  await driver.answer('接单成功')
}

/** The producer uploads photos of the loading, and the waste leaves the ledger. */
async function load(producer: App, paperno: string) {
  const card = await find(producer, paperno, 'transferList')
  await card.getByRole('button', { name: '上传照片' }).click()
  for (const stage of ['装车前', '装车中', '装车后'])
    await producer.screen.getByLabel(stage, { exact: true }).setInputFiles('public/icon.svg')
  await producer.tap('提交')
  await producer.answer('已对照车辆照片，确认提交照片?', '确认')
  await producer.answer('上传照片成功')
  await producer.answer('数据上传成功')
}

/** The driver starts, and from then on the phone sends its position. */
async function startTransport(driver: App, paperno: string) {
  await find(driver, paperno, 'driverManifestList', { tab: '待运输' })
  await driver.page.clock.install()
  await driver.tap('开启运输')
  await driver.answer('将开启全部待运输联单的定位功能')
  await driver.answer('已开启定位，请不要关闭app进程')
  for (const place of [{ longitude: 116.46, latitude: 39.885 }, { longitude: 116.55, latitude: 39.84 }]) {
    await standAt(driver, place)
    const sent = driver.page.waitForResponse(/getTransferPoint/)
    await driver.page.clock.runFor(10_000)
    await sent
  }
}

/** Replaces the page's geolocation, as a busy browser may never pass on an emulated position. */
function standAt({ page }: App, place: { longitude: number, latitude: number }) {
  return page.evaluate((place) => {
    navigator.geolocation.getCurrentPosition = onSuccess => onSuccess({ coords: { ...place, accuracy: 5 } } as GeolocationPosition)
  }, place)
}

async function arrive(driver: App, paperno: string) {
  const card = await find(driver, paperno, 'routeViewPaperInfo')
  await card.getByRole('button', { name: '结束运输' }).click()
  await driver.answer('结束本联单的运输')
}

async function receive(operator: App, paperno: string) {
  const card = await find(operator, paperno, 'jymkReportList')
  await card.getByRole('button', { name: '办结' }).click()
  for (const choice of ['接受', '利用'])
    await operator.screen.getByRole('radio', { name: choice, exact: true }).click()
  await operator.choose('利用处置方式', 'R9')
  await operator.choose('设施', '1号贮存库')
  await operator.choose('包装类型', '圆桶')
  await operator.screen.getByRole('textbox', { name: '包装个数' }).fill('2')
  await operator.tap('办结')
  await operator.answer('已对照填写相关信息，确认进行办结？')
  await operator.answer('提交成功')
}

/**
 * One transfer manifest from the producer's ledger to the operator's finish, with each party on its own phone.
 * A good place to start reading if you are new to the project: every step shows which screens it uses.
 */
import type { Locator } from '@playwright/test'
import type { Edition } from '../src/records/editions'
import type { App } from './app'
import { editions } from '../server/editions'
import { manifests } from '../server/routes/manifests/manifests'
import { planNumber } from '../server/routes/plans/plans'
import { expect, test } from './app'

interface Waste {
  name: string
  quantity: string
  unit: '吨' | '桶'
}

const oil: Waste = { name: '废矿物油', quantity: '2.4', unit: '吨' }
const drums: Waste = { name: '废油漆桶', quantity: '3', unit: '桶' }

for (const edition of Object.keys(editions) as Edition[]) {
  test(`${edition}: a manifest goes from the producer's ledger to its finish by the operator`, async ({ phone, server }) => {
    test.slow()
    const wastes = edition === 'ostrel' ? [oil] : [oil, drums]
    const producer = await phone('producer', edition, 'productwaste')
    for (const waste of wastes)
      await record(producer, waste, edition)
    await fillIn(producer, wastes, edition)

    const [manifest] = manifests(server.db(edition))
    const { paperno } = manifest
    const carrier = await phone('carrier', edition, 'transport')
    await dispatch(carrier, paperno)

    const driver = await phone('driver', edition, 'driver')
    await handOver(producer, wastes, paperno, edition, driver)
    await startTransport(driver, paperno, edition)
    await viewTrack(producer, paperno, driver, edition)
    if (edition !== 'belmar')
      await arrive(driver, paperno, edition)

    const operator = await phone('operator', edition, 'disposalunit')
    await receive(operator, wastes, paperno, edition, driver)

    expect(manifest).toMatchObject({ status: '5', sendstatus: '3', resPaperno: expect.any(String) })
    await producer.open('tranmanifest', { role: 'cfqy', query: 'E1001' })
    await expect(producer.card(paperno)).toContainText('已办结')
  })
}

/** Whether users report each step on the national platform's page; in the other editions the server does. */
const isReportedByUser = (edition: Edition) => edition !== 'R37' && edition !== 'ostrel'

/** The producer records waste that goes into storage. */
async function record(producer: App, { name, quantity }: Waste, edition: Edition) {
  await producer.tap('添加入库台账')
  await producer.screen.getByRole('heading', { name, exact: true }).click()
  await producer.screen.getByLabel('入库量').fill(quantity)
  await producer.choose('贮存设施', '危险废物贮存库')
  if (edition === 'dunmar')
    await producer.choose('贮存库位', 'A01')
  await producer.screen.getByLabel('贮存部门经办人').fill('何仓')
  await producer.choose('包装类型', '桶')
  await producer.screen.getByLabel('包装个数').fill('3')
  await producer.choose('生产设施名称', '数控加工中心')
  await producer.screen.getByLabel('产生部门经办人').fill('张三')
  await producer.picture('record')
  await producer.tap('保存')
  await producer.answer('保存成功')
}

/** The producer files a manifest from a transfer plan, and reports it. */
async function fillIn(producer: App, wastes: Waste[], edition: Edition) {
  await producer.tap('联单填领')
  await producer.card(planNumber('1001')).getByRole('button', { name: '联单填领' }).click()
  for (const { name } of wastes)
    await producer.screen.getByRole('checkbox').filter({ hasText: name }).click()
  await producer.tap('详情填领')
  await producer.choose('运输单位', '丙运危险品运输有限公司')
  for (const [index, { quantity }] of wastes.entries()) {
    const section = producer.screen.locator('section').filter({ hasText: `废物信息${index + 1}` }).first()
    await section.getByLabel('移出量').fill(quantity)
    await section.getByLabel('包装类型').click()
    await producer.screen.getByRole('option', { name: '圆桶' }).click()
    await section.getByLabel('包装数量').fill('3')
  }
  await producer.tap('提交联单')
  await producer.answer('联单提交成功！')
  if (isReportedByUser(edition))
    await producer.report()
}

/** The transport unit sends a driver, a car and an escort. */
async function dispatch(carrier: App, paperno: string) {
  await carrier.tap(/待派遣联单/)
  await carrier.card(paperno).getByRole('button', { name: '派遣联单' }).click()
  await carrier.choose('司机', '马力')
  await carrier.choose('押运员', '高护')
  await carrier.choose('运输车辆', '青A2B415')
  await carrier.tap('派遣')
  await carrier.answer('派遣成功！')
}

/** The producer takes the waste from the ledger and hands it over to the driver, who shows a QR code in belmar. */
async function handOver(producer: App, wastes: Waste[], paperno: string, edition: Edition, driver: App) {
  await producer.open('productwaste')
  await producer.tap(/待处理联单/)
  await producer.card(paperno).getByRole('button', { name: '转移出库' }).click()
  for (const { name, quantity, unit } of wastes) {
    await producer.card(name).getByRole('button', { name: '选择' }).click()
    await producer.screen.getByRole('checkbox').filter({ hasText: quantity + unit }).first().click()
    await producer.tap('确定')
  }
  if (edition === 'belmar') {
    await photograph(producer)
    await scanDriver(producer, driver, paperno)
  }
  await producer.picture('handOver')
  await producer.tap(/^(转移|确认)出库$/)
  if (edition === 'R37')
    await producer.answer('出库报送国家成功!')
  else if (isReportedByUser(edition))
    await producer.report()
  await producer.waitForScreen('productwaste')
}

async function photograph(app: App, place = app.screen) {
  for (const view of ['车辆正面', '封箱之前', '车辆整体']) {
    await place.getByLabel(view).setInputFiles('public/icon.svg')
  }
}

/** Scans the code on the driver's phone. */
async function scanDriver(app: App, driver: App, paperno: string) {
  await driver.open('driver')
  await driver.tap('运输二维码')
  await driver.card(paperno).getByRole('button', { name: '运输二维码' }).click()
  await app.lookAt(driver.screen.getByRole('img', { name: '二维码' }))
  await app.tap('扫描二维码')
  await app.answer('运输单位为丙运危险品运输有限公司')
}

/** The driver enters the places on the way and starts. */
async function startTransport(driver: App, paperno: string, edition: Edition) {
  await driver.open('driver')
  await driver.tap('开启转移')
  const card = driver.card(paperno)
  await card.getByLabel('经由地').fill('甲港高速')
  if (edition === 'dunmar')
    await photograph(driver, card)
  await driver.picture('setOut')
  await card.getByRole('button', { name: '开启转移' }).click()
  await driver.answer('开启转移成功！')
  if (isReportedByUser(edition))
    await driver.report()
}

const route = [[116.46, 39.885], [116.55, 39.84], [116.75, 39.77], [116.95, 39.685]]

/** The producer sees the transport on the map, as far as the driver's phone has got. */
async function viewTrack(producer: App, paperno: string, driver: App, edition: Edition) {
  if (!editionsWithTrackers.includes(edition))
    await driveOn(driver)
  await producer.open('tranmanifest', { role: 'cfqy', query: 'E1001' })
  await producer.card(paperno).getByRole('button', { name: '详情' }).click()
  await expect(producer.screen.getByText('运输中').first()).toBeVisible()
  if (!editionsWithTrackers.includes(edition))
    await expect(producer.screen.locator('.leaflet-overlay-pane path:not([d="M0 0"])').first()).toBeVisible()
  await producer.picture('follow')
}

async function driveOn({ page }: App) {
  for (const [longitude, latitude] of route) {
    const sent = page.waitForResponse(/savePoint/)
    await page.context().setGeolocation({ longitude, latitude })
    await sent
  }
}

/** The editions in which vehicles have their own tracking within the province. */
const editionsWithTrackers: Edition[] = ['belmar', 'dunmar']

async function arrive(driver: App, paperno: string, edition: Edition) {
  await driver.tap('结束运输')
  await driver.card(paperno).getByRole('button', { name: '结束运输' }).click()
  await driver.answer('是否确定结束联单')
  await driver.answer('结束运输成功！')
  if (isReportedByUser(edition))
    await driver.report()
}

const sectionNamed = (app: App, name: string) => app.screen.locator('section').filter({ has: app.page.getByRole('heading', { name, exact: true }) }).first()

async function fillReception(operator: App, waste: Locator, choices: Record<string, string>, texts: Record<string, string> = {}) {
  await waste.getByRole('radio', { name: '接受' }).first().click()
  for (const [field, option] of Object.entries(choices)) {
    await waste.getByLabel(field).click()
    await operator.screen.getByRole('option', { name: option }).click()
  }
  for (const [field, text] of Object.entries(texts))
    await waste.getByLabel(field).fill(text)
}

const usualChoices = { 设施名称: '1号贮存库' }
const choicesInDunmar = { 设施名称: '1号贮存库', 贮存库位: 'C区', 入厂管理: '年度复检报告' }
const choicesInOstrel = { 接收目的: '利用', 利用处置设施: '废矿物油再生装置', 包装类型: '圆桶', 是否存在重大差异: '无' }

/** The operator receives each waste, and finishes the manifest. */
async function receive(operator: App, wastes: Waste[], paperno: string, edition: Edition, driver: App) {
  if (edition === 'belmar')
    await endOnArrival(operator, paperno, driver)
  await operator.tap(/待办结联单/)
  await operator.card(paperno).getByRole('button', { name: '联单办结' }).click()
  if (edition === 'ostrel') {
    await fillReception(operator, operator.screen, choicesInOstrel, { 接收量: wastes[0].quantity, 包装数量: '3', 废物简称: wastes[0].name })
  }
  else {
    for (const { name } of wastes)
      await fillReception(operator, sectionNamed(operator, name), edition === 'dunmar' ? choicesInDunmar : usualChoices)
  }
  await operator.picture('receive')
  await operator.tap('办结')
  await operator.answer('联单办结成功！')
  if (isReportedByUser(edition))
    await operator.report()
}

/** In belmar, the operator ends the transport when the vehicle has arrived. */
async function endOnArrival(operator: App, paperno: string, driver: App) {
  await operator.tap('移入联单管理')
  await operator.card(paperno).getByRole('button', { name: '联单办结' }).click()
  await scanDriver(operator, driver, paperno)
  await operator.tap('结束运输')
  await operator.answer('是否确定结束联单')
  await operator.answer('结束运输成功！')
  await operator.report()
  await operator.open('disposalunit')
}

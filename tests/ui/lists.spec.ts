import type { Edition } from '../../src/records/editions'
import type { App, Server } from '../app'
import { manifests } from '../../server/routes/manifests/manifests'
import { requests } from '../../server/routes/plans/requests'
import { today } from '../../src/records/dates'
import { conditionsOf } from '../../src/ui/list/filterTexts'
import { expect, test } from '../app'

const cards = ({ screen }: App) => screen.locator('.card')

/** The requested pages of manifests, with their filters. */
function requestedPages({ requestLog }: Server) {
  return requestLog
    .filter(({ path }) => /^\/tranManifest\/\d+\/\d+$/.test(path))
    .map(({ path, body }) => [path.replace('/tranManifest/', ''), body.status, body.unitname])
}

/** Replaces all manifests by `count` manifests of one producer, which wait for a driver. */
function fillManifests(server: Server, edition: Edition, count: number) {
  const rows = manifests(server.db(edition))
  const template = rows.find(({ enterid }) => enterid === 'E1001')!
  const copies = Array.from({ length: count }, (_, index) => ({ ...template, id: `M${index}`, paperno: `NR${index}`, status: '0', createDate: `2027-01-01 00:00:${index}` }))
  rows.splice(0, rows.length, ...copies)
  return rows
}

async function scrollToRow(app: App, row: number) {
  while (await cards(app).count() <= row)
    await cards(app).last().scrollIntoViewIfNeeded()
  await cards(app).nth(row).getByRole('button', { name: '详情' }).scrollIntoViewIfNeeded()
}

const topOf = async (app: App, paperno: string) => (await cards(app).filter({ has: app.page.getByRole('heading', { name: paperno, exact: true }) }).boundingBox())?.y

/** Opens a row's detail, and returns the row's position on the screen before that. */
async function openDetail(app: App, paperno: string) {
  const detail = cards(app).filter({ has: app.page.getByRole('heading', { name: paperno, exact: true }) }).getByRole('button', { name: '详情' })
  // Rows that were rendered late may have pushed the button out of sight.
  await detail.hover()
  const top = await topOf(app, paperno)
  await detail.click()
  await app.waitForScreen('toTranmanifestDetail')
  return top
}

test('on return, a list keeps its filter and position but shows changes; opened from the home, it is reset', async ({ app, server }) => {
  const rows = fillManifests(server, 'pelvar', 30)
  await app.signIn('producer', 'pelvar', 'productwaste')
  await app.tap('联单管理')
  await app.tap(/查询条件/)
  await app.choose('联单状态', '待派遣')
  await app.tap('查询')
  await app.tap('查询条件：待派遣')
  await app.screen.getByLabel('移出单位').fill('只是写下')
  await app.tap(/^查询条件/)
  await expect(app.screen.getByText('查询条件：待派遣')).toBeVisible()

  // All rows are loaded first, so that none arrives while the list is being left.
  await scrollToRow(app, 29)
  await scrollToRow(app, 12)
  const paperno = await cards(app).nth(12).getByRole('heading').textContent() ?? ''
  const top = await openDetail(app, paperno)
  rows.find(row => row.paperno === paperno)!.planno = 'JH-NEW'
  server.requestLog.splice(0)
  await app.tap('返回')
  await expect(cards(app).nth(12)).toContainText('JH-NEW')
  expect(await topOf(app, paperno)).toBe(top)
  expect(requestedPages(server)).toEqual([['1/30', '0', '']])

  await app.tap('返回')
  await app.tap('联单管理')
  await expect(app.screen.getByText('查询条件：待出库')).toBeVisible()
  await app.tap('清除条件')
  await expect(cards(app).first()).toContainText('待派遣')
  await expect(app.screen.getByRole('button', { name: '清除条件' })).toHaveCount(0)
})

test('a tap doesn\'t open a row that has just moved under the finger', async ({ app, server }) => {
  const rows = fillManifests(server, 'pelvar', 5)
  await app.signIn('producer', 'pelvar', 'tranmanifest', { role: 'cfqy', query: 'E1001', status: '0' })
  const buttonBox = (await cards(app).first().getByRole('button', { name: '详情' }).boundingBox())!
  await app.protectFromDoubleTaps()
  rows.unshift({ ...rows[0], id: 'NEW', paperno: 'NEW' })
  // The app returns to the foreground, and the network changes a moment later.
  await app.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(cards(app).first()).toContainText('NEW')
  await app.page.evaluate(() => dispatchEvent(new Event('online')))
  await app.page.mouse.click(buttonBox.x + 9, buttonBox.y + 9)
  await app.waitForSentRequests()
  await app.waitForScreen('tranmanifest')
  await cards(app).first().getByRole('button', { name: '详情' }).click()
  await app.waitForScreen('toTranmanifestDetail')
})

test('on return to a long list, the rows in view are updated, and none is lost or repeated', async ({ app, server }) => {
  const rows = fillManifests(server, 'pelvar', 130)
  await app.signIn('producer', 'pelvar', 'tranmanifest', { role: 'cfqy', query: 'E1001', status: '0' })
  await scrollToRow(app, 104)
  const paperno = await cards(app).nth(104).getByRole('heading').textContent() ?? ''
  const top = await openDetail(app, paperno)
  server.requestLog.splice(0)
  // The new rows are inserted above all visible ones. Between visible rows, they would push the opened one down.
  const above = rows.findIndex(row => row.paperno === paperno) - 4
  rows.splice(above, 1, ...['A', 'B', 'C'].map(id => ({ ...rows[above], id, paperno: id })))
  await app.tap('返回')
  await expect.poll(() => requestedPages(server).length).toBeGreaterThan(0)
  const [page, size] = requestedPages(server)[0][0].split('/').map(Number)
  expect(size).toBeLessThanOrEqual(100)
  expect((page - 1) * size).toBeLessThan(104)
  expect(page * size).toBeGreaterThan(104)
  await expect(cards(app).filter({ hasText: paperno })).toBeVisible()
  await expect.poll(() => topOf(app, paperno)).toBeCloseTo(top!, 0)
  await scrollToRow(app, 131)
  await expect(app.screen.getByText('没有更多了')).toBeVisible()
  const numbers = await cards(app).getByRole('heading').allTextContents()
  expect(new Set(numbers).size).toBe(132)
})

test('clearing a search restores the list\'s initial filter; text typed without searching needs no extra tap to clear', async ({ app }) => {
  await app.signIn('operator', 'belmar', 'disposalunit')
  await app.tap(/待办结联单/)
  const filterToggle = app.screen.getByRole('button', { name: /查询条件/ })
  await filterToggle.click()
  await app.screen.getByLabel('省联单编号').fill('0000')
  await app.tap('查询')
  await app.tap('清除条件')
  await expect(app.screen.getByText('查询条件：待办结')).toBeVisible()
  await app.tap('清除条件')
  await expect(app.screen.getByRole('button', { name: '清除条件' })).toHaveCount(0)

  await app.tap('返回')
  await app.tap(/待办结联单/)
  await filterToggle.click()
  await app.screen.getByLabel('省联单编号').fill('0000')
  await filterToggle.click()
  await app.tap('清除条件')
  await expect(app.screen.getByRole('button', { name: '清除条件' })).toHaveCount(0)
})

test('a successful reply without data shows as an empty list', async ({ app, server }) => {
  server.replyOnce('/tranManifest/1/5', { code: 200, data: null })
  await app.signIn('producer', 'pelvar', 'tranmanifest', { role: 'cfqy', query: 'E1001' })
  await expect(app.screen.getByText('没有符合条件的联单')).toBeVisible()
})

test('a search that is started while rows are loading still finds all rows', async ({ app, server }) => {
  fillManifests(server, 'pelvar', 30)
  const sendReply = server.holdReply('/tranManifest/1/5')
  await app.signIn('producer', 'pelvar', 'tranmanifest', { role: 'cfqy', query: 'E1001' })
  await expect.poll(() => requestedPages(server).length).toBe(1)
  await app.tap('查询')
  await app.receive('/tranManifest/1/5', sendReply)
  await scrollToRow(app, 29)
  await expect(app.screen.getByText('没有更多了')).toBeVisible()
})

for (const [first, last, expected] of [
  ['2026-11-23', '2026-12-23', '东湖、2026-11-23 至 2026-12-23'],
  ['2026-12-23', '2026-12-23', '东湖、2026-12-23'],
  ['2026-11-23', '', '东湖、2026-11-23 起'],
  ['', '2026-12-23', '东湖、至 2026-12-23'],
  ['', '', '东湖'],
]) {
  test(`a closed filter sums up a period from "${first}" to "${last}"`, () => {
    const field = (label: string, isDate = false) => ({ label, value: '', props: {}, type: { isDate } })
    const values = new Map([['单位名称', '东湖'], ['填领开始', first], ['填领结束', last]])
    expect(conditionsOf([field('单位名称'), field('填领开始', true), field('填领结束', true)], values)).toBe(expected)
  })
}

for (const [who, edition, screen, path, days, params] of [
  ['county', 'morvek', 'storageTimeWarn', '/tBasWarnmanagement/base/1/5', ['sjcEnd']],
  ['county', 'morvek', 'accountWasteManage', '/basProduceDirectory/producePage/1/5', ['startdate', 'enddate']],
  ['province2', 'R37', 'tranmanifestKSAdmin', '/nationalDepartment/getTranprovince/1/5', ['lStartDate', 'lEndDate']],
  ['operator', 'pelvar', 'tranmanifest', '/tranManifest/1/5', ['jtime'], { role: 'jyqytoday', query: 'E2001', status: 5 }],
] as const) {
  test(`${screen}: a list that stays open overnight shows the records of the new day, also after a search was cleared`, async ({ app, page, server }) => {
    await page.clock.install({ time: Date.now() - 86_400_000 })
    await app.signIn(who, edition, screen, params)
    await expect(app.screen.getByText('查询条件')).toBeVisible()
    await page.clock.setSystemTime(Date.now())
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
    const newDay = Object.fromEntries(days.map(day => [day, today()]))
    await expect.poll(() => server.requests(path).at(-1)).toMatchObject(newDay)
    await app.tap(/查询条件/)
    await app.screen.getByRole('textbox').first().fill('东湖')
    await app.tap('查询')
    await app.tap('清除条件')
    await app.waitForSentRequests()
    expect(server.requests(path).at(-1)).toMatchObject(newDay)
  })
}

test('a list\'s totals keep each number and its unit on one line, at any screen width', async ({ app }) => {
  await app.signIn('producer', 'belmar', 'toAccountSurplus')
  const widthsWithBreaks = await app.screen.getByText(/^入库量：.*；$/).evaluate((sums) => {
    const text = sums.firstChild as Text
    const lineOf = (index: number) => {
      const letter = document.createRange()
      letter.setStart(text, index)
      letter.setEnd(text, index + 1)
      return letter.getBoundingClientRect().top
    }
    const units = [...text.data.matchAll(/[吨桶]/g)].map(({ index }) => index)
    return Array.from({ length: 300 }, (_, index) => 120 + index).filter((width) => {
      sums.style.width = `${width}px`
      return units.some(unit => lineOf(unit) !== lineOf(unit - 1))
    })
  })
  expect(widthsWithBreaks).toEqual([])
})

test('the last field of a long filter stays in reach above a keyboard', async ({ app, page }) => {
  await page.setViewportSize({ width: 360, height: 640 })
  await app.signIn('county', 'morvek', 'tranManageDeal')
  await app.tap(/^查询条件/)
  await page.setViewportSize({ width: 360, height: 380 })
  await app.screen.getByRole('search').hover()
  await page.mouse.wheel(0, 1000)
  await expect(app.screen.getByRole('search').getByRole('textbox').last()).toBeInViewport({ ratio: 1 })
})

test('a quick tap after answering a cross-province request doesn\'t open the same one again', async ({ phone, server }) => {
  requests(server.db('ostrel'))[0].planStatus = '3'
  const app = await phone('province2', 'ostrel', 'tranplanFirstPage')
  await app.tap(/跨省商请待回复/)
  const replies = app.screen.getByRole('button', { name: '回复' })
  await expect(replies).toHaveCount(2)
  await replies.first().click()
  await app.screen.getByRole('radio', { name: '不同意' }).click()
  const sendReply = server.holdReply('/tBasManageDiscuss/discuss/1/5')
  await app.tap('提交')
  await app.answer('提交成功')
  await app.waitForScreen('tranplan')
  const { x, y, width, height } = (await replies.first().boundingBox())!
  await app.page.mouse.click(x + width / 2, y + height / 2)
  sendReply()
  await expect(replies).toHaveCount(1)
  await app.waitForScreen('tranplan')
})

test('if a list can\'t be refreshed after a save, the user has to wait only once, not on each return', async ({ phone, server }) => {
  requests(server.db('ostrel'))[0].planStatus = '3'
  const app = await phone('province2', 'ostrel', 'tranplanFirstPage')
  await app.tap(/跨省商请待回复/)
  const replies = app.screen.getByRole('button', { name: '回复' })
  await replies.first().click()
  await app.screen.getByRole('radio', { name: '不同意' }).click()
  await app.page.route('**/discuss/1/5', route => route.abort())
  await app.tap('提交')
  await app.answer('提交成功')
  await app.waitForScreen('tranplan')
  await replies.first().click()
  await app.waitForScreen('toTranlanReply')
  await app.tap('返回')
  await app.waitForScreen('tranplan')
  expect(await replies.first().evaluate(button => getComputedStyle(button).pointerEvents)).toBe('auto')
})

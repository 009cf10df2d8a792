import { percentChange } from '../../src/mobile/administration/dashboard'
import { expect, test } from '../app'
import { system } from '../server/system'

test('a new manifest is included in the county\'s figures at the next query', async ({ app, server }) => {
  await app.signIn('county', 'pelvar', 'department')
  const filedLine = app.screen.locator('.line', { hasText: '产废单位填领联单' })
  await expect(filedLine).toHaveText(/\d笔，[\d.]+吨/)
  const [, count, quantity] = /(\d+)笔，([\d.]+)吨/.exec((await filedLine.textContent())!)!.map(Number)
  await system('pelvar', server).fillIn({ 废矿物油: '0.35' })
  await app.screen.getByRole('button', { name: '查询' }).first().click()
  await expect(filedLine).toContainText(`${count + 1}笔，${(quantity + 0.35).toFixed(2)}吨`)
})

test('a to-do counter opens a list with as many records as it shows', async ({ app }) => {
  await app.signIn('city', 'belmar', 'department')
  const waiting = app.screen.getByRole('button', { name: '跨省转移待审查' })
  await expect(waiting).toHaveText(/^\d/)
  const count = Number.parseInt(await waiting.textContent() ?? '')
  await waiting.click()
  await app.waitForScreen('tranplan')
  await expect(app.screen.locator('.card')).toHaveCount(count)
})

test('a month is compared with the previous month and the same month last year, each to its last day', async ({ app, page, server }) => {
  await page.clock.setFixedTime('2024-03-15 10:00:00')
  await app.signIn('county', 'morvek', 'department')
  await expect.poll(() => server.requests('/accountInbound/getAccontInNum')).toHaveLength(3)
  expect(server.requests('/accountInbound/getAccontInNum')).toEqual(expect.arrayContaining([
    { sumMonth: '2024-03', starttime: '2024-03-01', endtime: '2024-03-31', type: '1' },
    { starttime: '2023-03-01', endtime: '2023-03-31' },
    { starttime: '2024-02-01', endtime: '2024-02-29' },
  ]))
})

test('a date range chosen for the manifest figures applies, even if the ledger figures were by month', async ({ app, server }) => {
  await app.signIn('county', 'morvek', 'department')
  const slide = app.screen.locator('form', { hasText: '产废单位填领联单' })
  await slide.getByRole('button', { expanded: false }).click()
  await app.screen.getByRole('textbox', { name: '结束时间' }).click()
  await app.tap('清除')
  await slide.getByRole('button', { name: '查询' }).click()
  await expect.poll(() => server.requests('/tranManifest/getManifestcfNum').at(-1))
    .toMatchObject({ starttime: expect.stringMatching(/-01$/), endtime: '', type: '2' })
  await expect(slide).toContainText(/统计时间:\d{4}-\d\d-01至/)
})

test('amounts in different units are compared in tonnes, and a change from 0 has no percentage', () => {
  const tonnes = (value: string) => ({ value, unit: '吨' })
  expect(percentChange({ value: '1.2', unit: '万吨' }, tonnes('10000'))).toBe(20)
  expect(percentChange(tonnes('0'), tonnes('50'))).toBe(-100)
  expect(percentChange(tonnes('3'), tonnes('0'))).toBeUndefined()
})

test('on return from a service, its tile is in view and the chosen figures are still selected', async ({ app, page }) => {
  await app.signIn('county', 'morvek', 'department')
  const manifests = app.screen.getByRole('button', { name: /页：转移联单/ })
  await manifests.click()
  await expect(manifests).toHaveAttribute('aria-current', 'true')
  const tile = app.screen.getByRole('button', { name: '产废申报登记' })
  await tile.click()
  await app.waitForScreen('wasteReportAudit')
  await app.tap('返回')
  await app.waitForScreen('department')
  await expect(tile).toBeInViewport()
  await expect(manifests).toHaveAttribute('aria-current', 'true')

  await tile.click()
  await app.waitForScreen('wasteReportAudit')
  await page.setViewportSize({ width: 851, height: 393 })
  await app.tap('返回')
  await expect(manifests).toHaveAttribute('aria-current', 'true')
})

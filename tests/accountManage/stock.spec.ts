import { expect, test } from '../app'

const pageOne = '/accountInbound/1/5'
const pageTwo = '/accountInbound/2/5'

test('what was chosen stands once, before and after a search, and holds one waste only', async ({ app }) => {
  await app.signIn('producer', 'belmar', 'toAccountSurplus')
  const oil = app.screen.getByRole('checkbox', { name: /1\.25吨/ })
  await oil.click()
  await app.screen.getByRole('checkbox', { name: /废切削液/ }).first().click()
  await app.answer('自处置出库选择的废物不一致')

  await app.tap('查询')
  await expect(oil).toBeChecked()
  await oil.click()
  await app.tap('自处置出库')
  await app.answer('请选择要自处置出库的废物')

  await oil.click()
  await app.tap('自处置出库')
  await app.isAt('toAccountDeal')
  await expect(app.screen.getByRole('checkbox')).toHaveCount(1)
})

test('tonnes and barrels are no one disposal; what is no longer chosen leaves it', async ({ app, server }) => {
  const entries = [['甲1', '3'], ['甲2', '2'], ['甲3', '3']].map(([id, unit]) => ({ id, unit, batchnumber: id, wastecode: '900-249-08', wastename: '废矿物油', surplus: '0.7' }))
  server.reply(pageOne, { code: 200, data: { recordCount: 3, result: entries } })
  await app.signIn('producer', 'belmar', 'toAccountSurplus')
  const entry = (batchnumber: string) => app.screen.getByRole('checkbox').filter({ hasText: batchnumber })
  await entry('甲1').click()
  await entry('甲2').click()
  await app.answer('自处置出库选择的废物不一致')
  await entry('甲3').click()
  await expect(app.screen.getByText('已选2份1.4吨')).toBeVisible()

  await app.tap('自处置出库')
  await app.isAt('toAccountDeal')
  const rows = app.screen.getByRole('checkbox')
  await rows.first().click()
  await app.tap('删除')
  await expect(rows).toHaveCount(1)
  await expect(rows).toBeChecked()
  await app.tap('删除')
  await app.answer('确定删除全部废物？', '确认')
  await expect(rows).toHaveCount(0)
})

test('what went out is no longer chosen, also where a later search had hidden it', async ({ app, page }) => {
  await page.clock.install({ time: new Date().setHours(14, 0) })
  await app.signIn('producer', 'belmar', 'toAccountSurplus')
  await app.screen.getByRole('checkbox', { name: /1\.25吨/ }).click()
  await app.tap(/查询条件/)
  await app.screen.getByLabel('废物俗称').fill('废油漆桶')
  await app.tap('查询')
  await app.tap('自处置出库')
  await app.screen.getByLabel('自行利用/处置时间').click()
  await app.screen.getByRole('button', { name: '13时' }).click()
  await app.tap('确定')
  await app.choose('自行利用处置设施', '废油离心再生装置')
  await app.screen.getByLabel('运送部门经办人').fill('罗运')
  await app.screen.getByLabel('出库部门经办人').fill('何仓')
  await app.tap('完成出库')
  await app.isAt('toAccountSurplus')
  await app.tap('自处置出库')
  await app.answer('请选择要自处置出库的废物')
})

test('the stock comes page by page; a page that fails is asked for again by a tap', async ({ app, server }) => {
  server.reply(pageTwo, { status: 503 })
  await app.signIn('producer', 'belmar', 'toAccountSurplus')
  const entries = app.screen.getByRole('checkbox')
  await expect(entries).toHaveCount(5)
  await entries.last().scrollIntoViewIfNeeded()
  await app.tap('加载失败，点击重试')
  await expect(entries).toHaveCount(10)
  expect(server.requests(pageOne)).toHaveLength(1)
  expect(server.requests(pageTwo)).toHaveLength(2)
})

test('a reply that comes after a new search is dropped', async ({ app, server }) => {
  let answer!: () => void
  server.reply(pageOne, { after: new Promise<void>(resolve => answer = resolve) })
  await app.signIn('producer', 'belmar', 'toAccountSurplus')
  await expect.poll(() => server.requests(pageOne).length).toBe(1)
  await app.tap(/查询条件/)
  await app.screen.getByLabel('废物俗称').fill('废油漆桶')
  await app.tap('查询')
  const entries = app.screen.getByRole('checkbox')
  await expect(entries).toHaveCount(2)
  await app.receive(pageOne, answer)
  await expect(entries).toHaveCount(2)
  expect(server.requests(pageOne).map(({ wastename }) => wastename)).toEqual(['', '废油漆桶'])
})

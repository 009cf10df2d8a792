import type { EnergyQuarter } from '../../src/records/energyBills'
import dayjs from 'dayjs'
import { countCompleteBills, hasPassed, readQuarter } from '../../src/records/energyBills'
import { expect, test } from '../app'

for (const [years, quarter, day, passed] of [
  ['2026', '1', '2026-03-31', false],
  ['2026', '1', '2026-04-01', true],
  ['2026', '4', '2026-12-31', false],
  ['2025', '4', '2026-01-01', true],
  ['2027', '1', '2026-12-31', false],
  ['', '1', '2026-12-31', false],
] as const) {
  test(`on ${day} the bills of quarter ${quarter} of "${years}" can${passed ? '' : 'not'} be filled in`, () =>
    expect(hasPassed({ years, quarter }, dayjs(day))).toBe(passed))
}

test('a bill without its photo is not complete', () => {
  const water = { startDate1: '2026-01-01', endDate1: '2026-03-31', startNum1: '1', endNum1: '2' }
  const quarter: EnergyQuarter = { years: '2026', quarter: '1', ...water }
  expect([countCompleteBills(quarter), countCompleteBills({ ...quarter, filelist1: 'F1' })]).toEqual([0, 1])
})

test('a bill is complete even if the server sends its values as numbers, and it keeps its dates', () => {
  const quarter = readQuarter({ years: '2026', quarter: 1, startDate1: '2026-01-01 00:00:00', endDate1: 1774886400000 as never, startNum1: 0, endNum1: 2, filelist1: 'F1' })
  expect(countCompleteBills(quarter)).toBe(1)
  expect(quarter).toMatchObject({ startDate1: '2026-01-01', endDate1: '2026-03-31' })
})

test('a quarter can\'t be submitted until the saved bills have loaded', async ({ app, server }) => {
  server.replyOnce('/tBasEnergy/list', { status: 503 })
  await app.signIn('producer', 'dunmar', 'materialIndex')
  const quarter = app.card('第一季度')
  const retry = app.screen.getByRole('button', { name: '加载失败，点击重试' })
  await expect(retry).toBeVisible()
  await expect(quarter.getByRole('button', { name: '提交' })).toBeDisabled()
  await retry.click()
  await expect(quarter.getByRole('button', { name: '提交' })).toBeEnabled()
})

test('the bills of a quarter can be filled in and submitted, but not changed afterwards', async ({ app, page, server }) => {
  const years = String(dayjs().year() - 1)
  await app.signIn('producer', 'dunmar', 'productwaste')
  await app.tap('能源票据')
  await app.choose('年份', years)
  const quarter = app.card('第四季度')
  await quarter.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('该季度能源票据信息未填写完整，请填写完整后提交')).toBeVisible()

  await quarter.getByRole('button', { name: '上传/查看' }).click()
  for (const date of ['缴费开始日期', '缴费结束日期']) {
    await app.screen.getByLabel(date).nth(2).click()
    await app.tap('确定')
    await expect(app.screen.getByLabel(date).nth(2)).not.toHaveValue('')
  }
  await app.screen.getByLabel('天然气开始读数').fill('1a2')
  await app.screen.getByLabel('天然气结束读数').fill('.5')
  await app.tap('保存')
  await app.answer('请填写正确的天然气开始读数')
  await app.screen.getByLabel('天然气开始读数').fill('0。25')
  const input = app.screen.getByLabel('票据上传').last()
  await input.setInputFiles('docs/record.png')
  await expect(app.screen.getByRole('img', { name: '票据上传' })).toBeVisible()
  await app.tap('保存')
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(server.requests('/tBasEnergy/save')).toMatchObject([{ startNum3: '0.25', endNum3: '0.5', years, quarter: '4' }])

  server.replyOnce('/tBasEnergy/save', { code: 500, message: '系统繁忙' })
  for (const message of ['系统繁忙', '']) {
    await quarter.getByRole('button', { name: '提交' }).click()
    await app.answer('提交后，本季度能源票据无法再进行重传，确定提交吗？')
    if (message)
      await app.answer(message)
  }
  await expect(quarter.getByText('提交日期：')).toBeVisible()
  await expect(quarter.getByRole('button', { name: '提交' })).toBeDisabled()
  await quarter.getByRole('button', { name: '上传/查看' }).click()
  await expect(app.screen.getByLabel('天然气开始读数')).toHaveValue('0.25')
  await expect(app.screen.getByRole('button', { name: '保存' })).toHaveCount(0)
  await app.tap('返回')
  await app.tap('返回')
  await app.waitForScreen('productwaste')
})

test('if the reply to a submitted quarter is lost, the quarter is shown as the server has it', async ({ app, page }) => {
  await app.signIn('producer', 'dunmar', 'materialIndex')
  await app.choose('年份', String(dayjs().year() - 1))
  const quarter = app.card('第三季度')
  await page.route('**/tBasEnergy/save', async (route) => {
    await route.fetch()
    await route.abort()
  })
  await quarter.getByRole('button', { name: '提交' }).click()
  await app.answer('确定提交吗？')
  await app.answer('没有收到服务器的答复')
  await expect(quarter).toContainText('提交日期：')
})

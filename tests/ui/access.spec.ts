import type { Locator } from '@playwright/test'
import { expect, test } from '../app'

const list = { role: 'cfqy', query: 'E1001' }

test('the focus moves to each new screen, sheet or message, and returns to where it was', async ({ app, page }) => {
  await app.signIn('producer', 'belmar', 'productwaste')
  await app.open('tranmanifest', list)
  await expect(app.screen.getByRole('heading', { name: '联单管理' })).toBeFocused()
  const second = app.screen.getByRole('button', { name: '详情' }).nth(1)
  await second.click()
  await expect(app.screen.getByRole('heading', { name: '联单详情' })).toBeFocused()
  await app.tap('返回')
  await expect(second).toBeFocused()

  await app.open('toAccoutAdd')
  await app.screen.getByRole('textbox', { name: '产生时间' }).click()
  const sheet = app.screen.getByRole('dialog', { name: '产生时间' })
  await expect.poll(() => sheet.evaluate(element => element.contains(document.activeElement))).toBe(true)
  await sheet.getByRole('button', { name: '关闭' }).click()
  await expect(app.screen.locator('.van-field:focus')).toContainText('产生时间')

  await app.tap('保存')
  const box = page.getByRole('alertdialog', { name: '提示' })
  await expect(box).toHaveAccessibleDescription('请选择危险废物')
  await expect(box.getByRole('button', { name: '确定' })).toBeFocused()
})

test('short messages appear in a status element that is on the page from the start', async ({ app, page }) => {
  await app.start()
  const status = page.locator('[role=status]')
  await expect(status).toHaveText('')
  await app.tap('登录')
  await expect(page.getByRole('alertdialog').or(status)).not.toHaveText('')
})

test('a tap on a manifest\'s card, outside its buttons, opens the manifest', async ({ app }) => {
  await app.signIn('producer', 'belmar', 'tranmanifest', list)
  await app.screen.getByText('丙运危险品运输有限公司').first().click()
  await app.waitForScreen('toTranmanifestDetail')
})

test('with text enlarged to 160 %, a small phone shows numbers on one line and values below their labels', async ({ app, page }) => {
  await page.setViewportSize({ width: 320, height: 640 })
  await app.signIn('producer', 'belmar', 'tranmanifest', list)
  const number = app.screen.getByRole('heading', { level: 2 }).first()
  const lines = () => number.evaluate(element => Math.round(element.clientHeight / Number.parseFloat(getComputedStyle(element).lineHeight)))
  const valuePosition = () => app.screen.locator('.row').first().evaluate(({ firstElementChild: label, lastElementChild: value }) =>
    value!.getBoundingClientRect().top >= label!.getBoundingClientRect().bottom ? 'below' : 'beside')
  expect([await lines(), await valuePosition()]).toEqual([1, 'beside'])

  // The web view enlarges each text, whatever size the styles give it.
  await page.addStyleTag({ content: '.character { font-size: 24px !important } .card h2 { zoom: 1.6 } .row { zoom: 1.6 }' })
  await expect.poll(valuePosition).toBe('below')
  expect(await lines()).toBe(1)
})

test('a long name below the title and a period in large text fit the width of a small phone', async ({ phone }) => {
  const smallPhone = async (...args: Parameters<typeof phone>) => {
    const app = await phone(...args)
    await app.page.setViewportSize({ width: 320, height: 640 })
    await app.page.addStyleTag({ content: '.character { font-size: 24px !important } .row { zoom: 1.6 }' })
    return app
  }
  const isWithin = (element: Locator) => element.evaluate(({ scrollWidth, clientWidth }) => scrollWidth <= clientWidth)

  const county = await smallPhone('county', 'belmar')
  await county.open('transportEnterInfo', { enterInfo: { dwmc: '青岚省甲城市东湖区循环经济产业园危险废物道路运输有限责任公司' } })
  await county.waitForScreen('transportEnterInfo')
  expect(await isWithin(county.screen.locator('header').first())).toBe(true)

  const producer = await smallPhone('producer', 'ostrel', 'businessApplication')
  const period = producer.screen.getByText(/^\d{4}-01-01 ?至/).first()
  await expect.poll(() => isWithin(period)).toBe(true)
})

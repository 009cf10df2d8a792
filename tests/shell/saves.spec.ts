import type { Locator } from '@playwright/test'
import type { App } from '../app'
import { complete, draft } from '../accountManage/draft'
import { expect, test } from '../app'

const save = '/accountInbound/save'

/** A ledger entry that only has to be saved. */
async function fillIn(app: App) {
  await app.signIn('producer', 'belmar', 'toWasteList', { item: draft })
  await complete(app)
}

test('a record whose reply was lost is sent again only after the user has confirmed it', async ({ app, server }) => {
  await fillIn(app)
  server.replyOnce(save, { status: 502 })
  await app.tap('保存')
  await app.answer('可能已经成功')
  await app.waitForScreen('toAccoutAdd')

  await app.tap('保存')
  await app.answer('确定要再次提交吗', '取消')
  expect(server.requests(save)).toHaveLength(1)
  await app.tap('保存')
  await app.answer('确定要再次提交吗', '再次提交')
  await app.answer('保存成功')
  expect(server.requests(save)).toHaveLength(2)
})

test('saving without a network shows an error, and can be repeated without a confirmation', async ({ app, page }) => {
  await fillIn(app)
  await app.loseNetwork()
  await app.tap('保存')
  await expect(page.getByText('网络连接异常,请重试...')).toBeVisible()
  await page.context().setOffline(false)
  await app.tap('保存')
  await app.answer('保存成功')
})

test('if the server refuses a record, the user is told the reason and stays in the form', async ({ app, server }) => {
  await fillIn(app)
  server.replyOnce(save, { code: 101, message: '该时段台账已锁定' })
  await app.tap('保存')
  await app.answer('该时段台账已锁定')
  await app.waitForScreen('toAccoutAdd')
})

test('a saved form ignores further taps while the next screen is loading', async ({ app, page, server }) => {
  let deliver = () => {}
  const delivered = new Promise<void>(resolve => deliver = resolve)
  await fillIn(app)
  await page.route('**/assets/productwaste*', route => delivered.then(() => route.continue()))
  await app.tap('保存')
  await app.answer('保存成功')
  await page.evaluate(() => [...document.querySelectorAll<HTMLElement>('.screen button')].find(button => button.textContent!.includes('保存'))!.click())
  deliver()
  await app.waitForScreen('productwaste')
  expect(server.requests(save)).toHaveLength(1)
})

test('the second tap of a double tap has no effect on what has replaced the button', async ({ app, page, server }) => {
  await fillIn(app)
  await app.protectFromDoubleTaps()
  async function doubleTap(button: Locator) {
    await button.click({ trial: true })
    const { x, y, width, height } = (await button.boundingBox())!
    await page.mouse.click(x + width / 2, y + height / 2)
    await expect(button).toBeHidden()
    await page.mouse.click(x + width / 2, y + height / 2)
  }
  await app.screen.getByLabel('产生时间').click()
  await doubleTap(app.screen.getByRole('dialog').getByRole('button', { name: '确定' }))
  await app.waitForSentRequests()
  expect(server.requests(save)).toEqual([])

  await app.screen.getByLabel('贮存部门经办人').fill('')
  await app.tap('保存')
  await page.evaluate(() => document.querySelector('.screens')!.addEventListener('click', () => document.title = 'tapped'))
  await doubleTap(page.getByRole('alertdialog').getByRole('button'))
  await expect(page).not.toHaveTitle('tapped')
})

for (const [who, edition, screen, button, role, answer] of [
  ['driver', 'falden', 'drivertranfinish', '结束运输', 'button', '确定'],
  ['outlet', 'R37', 'gatherInboundSurplusAddToqa', '全部出库', 'button', '确定'],
  ['carrier', 'R37', 'transport', '司机管理', 'switch', '允许自行接单'],
] as const) {
  test(`"${answer}" ignores taps for a moment after "${button}" brings it up`, async ({ app, page }) => {
    await app.signIn(who, edition, screen)
    await app.protectFromDoubleTaps()
    await app.screen.getByRole('button', { name: button }).first().click()
    const newButton = page.getByRole(role, { name: answer }).first()
    await newButton.evaluate(element => element.addEventListener('click', () => document.title = 'tapped'))
    await newButton.click({ force: true })
    await expect(page).not.toHaveTitle('tapped')
    await newButton.click()
    await expect(page).toHaveTitle('tapped')
  })
}

test('a form still reacts to taps after the phone\'s clock was set back', async ({ app, page }) => {
  await fillIn(app)
  await page.clock.setSystemTime(Date.now() - 48 * 3600_000)
  await app.screen.getByLabel('产生时间').click()
  await expect(app.screen.getByRole('dialog', { name: '产生时间' })).toBeVisible()
})

test('a list still reacts to taps if the phone\'s clock was set back after it appeared', async ({ app, page }) => {
  const now = Date.now()
  await page.clock.setSystemTime(now + 600_000)
  await app.signIn('producer', 'belmar', 'toMe')
  await page.mouse.click(5, 5)
  await page.clock.setSystemTime(now + 7800_000)
  await app.open('tranmanifest', { role: 'cfqy', query: 'E1001' })
  const details = app.screen.getByRole('button', { name: '详情' })
  await expect(details.first()).toBeVisible()
  await page.clock.setSystemTime(now + 7200_000)
  await details.first().click()
  await app.waitForScreen('toTranmanifestDetail')
})

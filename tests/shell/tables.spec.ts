import { expect, test } from '../app'

test('missing code tables are loaded when a form needs them, and so is the key for the time header', async ({ app, page }) => {
  await app.signIn('producer')
  await page.evaluate(() => localStorage.setItem('codelist', 'null'))
  await page.reload()
  await app.open('wasteinfo', { manageplan: { planNo: '1' }, waste: [{ wasteName: '废矿物油', unit: '3' }] })
  await app.screen.getByLabel('包装类型').click()
  await expect(app.screen.getByRole('option', { name: '圆桶' })).toBeVisible()

  const next = page.waitForRequest('**/accountInbound/getTransporter')
  await app.open('toAccoutAdd')
  const headers = await (await next).allHeaders()
  expect(headers[await page.evaluate(() => serverInfo!.timeheadername)]).toMatch(/^[\da-f]+$/)
})

/** What another server may answer otherwise than the stand-in. */
import { manifests } from '../../server/families/manifests/manifests'
import { expect, test } from '../app'

test('a code reads the same as a number and as a text', async ({ app, server }) => {
  const permit = { id: '1', licenseNo: '6602010012' }
  server.reply('/tCerCerbase/1/5', { code: 200, data: { recordCount: 2, result: [{ ...permit, isEnable: 1 }, { ...permit, isEnable: '1' }] } })
  await app.signIn('province', 'belmar', 'tBasCerBase')
  await expect(app.screen.getByText('启用', { exact: true })).toHaveCount(2)
})

test('a list tells of the one row that it can\'t read, and shows the others', async ({ app, server }) => {
  const [first, second] = manifests(server.world('belmar')).filter(({ enterid }) => enterid === 'E1001')
  server.reply('/tranManifest/1/5', { code: 200, data: { recordCount: 2, result: [{ ...first, wasteList: 'x' }, second] } })
  await app.signIn('producer', 'belmar', 'tranmanifest', { role: 'cfqy', query: 'E1001' })
  await expect(app.card(second.paperno)).toBeVisible()
  const unread = app.screen.locator('.entry:empty')
  expect(await unread.evaluate(entry => getComputedStyle(entry, '::after').content)).toContain('无法显示')
})

test('a screen that can\'t be drawn has a way back', async ({ app }) => {
  await app.signIn('producer')
  await app.page.evaluate(() => localStorage.user = JSON.stringify({ ...JSON.parse(localStorage.user), homeAddress: {} }))
  await app.open('notice')
  await app.answer('页面无法显示', '返回')
  await app.isAt('rolepage')
})

import { expect, test } from '../app'
import { system } from '../server/system'

test('what an enterprise files now is in the figures of its county', async ({ app, server }) => {
  await app.signIn('county', 'pelvar', 'department')
  const filed = app.screen.locator('.line', { hasText: '产废单位填领联单' })
  await expect(filed).toHaveText(/\d笔，[\d.]+吨/)
  const [, count, quantity] = /(\d+)笔，([\d.]+)吨/.exec((await filed.textContent())!)!.map(Number)
  await system('pelvar', server).fillIn({ 废矿物油: '0.35' })
  await app.screen.getByRole('button', { name: '查询' }).first().click()
  await expect(filed).toContainText(`${count + 1}笔，${(quantity + 0.35).toFixed(2)}吨`)
})

test('a to-do counter leads to as many records', async ({ app }) => {
  await app.signIn('city', 'belmar', 'department')
  const waiting = app.screen.getByRole('button', { name: '跨省转移待审查' })
  await expect(waiting).toHaveText(/^\d/)
  const count = Number.parseInt(await waiting.textContent() ?? '')
  await waiting.click()
  await app.isAt('tranplan')
  await expect(app.screen.locator('.card')).toHaveCount(count)
})

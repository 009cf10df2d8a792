/** Other servers may write their replies differently from the stand-in. */
import { manifests } from '../../server/routes/manifests/manifests'
import { expect, test } from '../app'

const day = /^\d{4}-\d\d-\d\d(?: \d\d:\d\d:\d\d)?$/

/** The same record from a server that writes codes as numbers, and times in milliseconds. */
function withNumbers(value: unknown, field = ''): unknown {
  if (Array.isArray(value))
    return value.map(part => withNumbers(part, field))
  if (value && typeof value === 'object')
    return Object.fromEntries(Object.entries(value).map(([field, part]) => [field, withNumbers(part, field)]))
  if (typeof value !== 'string' || /id$/i.test(field))
    return value
  if (day.test(value))
    return new Date(value.length > 10 ? value : `${value} 00:00:00`).getTime()
  return /^(?:0|[1-9]\d{0,5})$/.test(value) ? Number(value) : value
}

for (const [who, edition, screen, params] of [
  ['province', 'belmar', 'tBasCerBase'],
  ['carrier', 'belmar', 'transDriver'],
  ['producer', 'belmar', 'tranmanifest', { role: 'cfqy', query: 'E1001' }],
  ['producer', 'belmar', 'toAccountSurplus'],
  ['county', 'belmar', 'industryReport'],
  ['county', 'morvek', 'storageTimeWarn'],
  ['province', 'morvek', 'enterSelectarchives'],
  ['province', 'morvek', 'selectAssessment'],
  ['national', 'R37', 'ManagePlanNationalQuery'],
  ['inspector2', 'R37', 'applyRemindIndex'],
] as const) {
  test(`${edition}: ${screen} looks the same if the server sends codes and times as numbers`, async ({ app, page }) => {
    await app.signIn(who, edition, screen, params)
    const card = app.screen.locator('.card').first()
    const text = (await card.textContent())!
    await page.route(/\/(?:web|app)\//, async (route) => {
      const response = await route.fetch()
      await route.fulfill({ response, json: withNumbers(await response.json()) })
    })
    await page.reload()
    await app.open(screen, params)
    await expect(card).toHaveText(text)
    await page.unrouteAll({ behavior: 'ignoreErrors' })
  })
}

test('a list marks a row that it can\'t display, and shows the others', async ({ app, errors, server }) => {
  const [first, second] = manifests(server.db('belmar')).filter(({ enterid }) => enterid === 'E1001')
  server.replyOnce('/tranManifest/1/5', { code: 200, data: { recordCount: 2, result: [{ ...first, wasteList: 'x' }, second] } })
  await app.signIn('producer', 'belmar', 'tranmanifest', { role: 'cfqy', query: 'E1001' })
  await expect(app.card(second.paperno)).toBeVisible()
  const unreadable = app.screen.locator('.entry:empty')
  expect(await unreadable.evaluate(entry => getComputedStyle(entry, '::after').content)).toContain('无法显示')
  expect(errors.splice(0)).toEqual([expect.stringContaining('TypeError')])
})

test('if a screen can\'t be displayed, the user is told so and can go back', async ({ app, errors }) => {
  await app.signIn('producer')
  await app.page.evaluate(() => localStorage.user = JSON.stringify({ ...JSON.parse(localStorage.user), homeAddress: {} }))
  await app.open('notice')
  await app.answer('页面无法显示', '返回')
  await app.waitForScreen('rolepage')
  expect(errors.splice(0)).toEqual([expect.stringContaining('TypeError')])
})

import { expect, test } from '../app'

test('whoever has an older web view signs in and works', async ({ app, page }) => {
  const errors: Error[] = []
  page.on('pageerror', error => errors.push(error))
  await page.addInitScript(() => {
    const newer: [object, string[]][] = [
      [globalThis, ['structuredClone']],
      [AbortSignal, ['timeout', 'any']],
      [String.prototype, ['at']],
      [Array.prototype, ['at', 'findLast', 'findLastIndex', 'toSorted', 'toReversed', 'toSpliced', 'with']],
      [Object, ['hasOwn', 'groupBy']],
      [Promise, ['withResolvers', 'try']],
    ]
    for (const [owner, names] of newer)
      names.forEach(name => Reflect.deleteProperty(owner, name))
  })
  await app.start()
  await app.fillIn('cfqy', 'Huanbao@2026')
  await app.tap('登录')
  await app.isAt('rolepage')
  await app.open('toWasteList')
  await app.screen.getByRole('heading', { name: '废矿物油' }).click()
  await app.isAt('toAccoutAdd')
  expect(errors).toEqual([])
})

import { readdirSync, readFileSync } from 'node:fs'
import process from 'node:process'
import { expect, test } from '../app'

test('the app works in an older web view that lacks recent JavaScript functions', async ({ app, page }) => {
  const errors: Error[] = []
  page.on('pageerror', error => errors.push(error))
  await page.addInitScript(() => {
    const newerMethods: [object, string[]][] = [
      [globalThis, ['structuredClone']],
      [AbortSignal, ['timeout', 'any']],
      [String.prototype, ['at']],
      [Array.prototype, ['at', 'findLast', 'findLastIndex', 'toSorted', 'toReversed', 'toSpliced', 'with']],
      [Object, ['hasOwn', 'groupBy']],
      [Promise, ['withResolvers', 'try']],
    ]
    for (const [owner, names] of newerMethods)
      names.forEach(name => Reflect.deleteProperty(owner, name))
  })
  await app.start()
  await app.fillIn('cfqy', 'Huanbao@2026')
  await app.tap('登录')
  await app.waitForScreen('rolepage')
  await app.open('toWasteList')
  await app.screen.getByRole('heading', { name: '废矿物油' }).click()
  await app.waitForScreen('toAccoutAdd')
  expect(errors).toEqual([])
})

test('on iPhones before iOS 16, pulling down doesn\'t reload the page, and scrolling still works', async ({ app, page }) => {
  await page.addInitScript(() => CSS.supports = () => false)
  await app.signIn('producer', 'belmar', 'toAccoutAdd')
  const isStopped = (...fingers: [x: number, y: number][]) => app.screen.locator('main .van-field').first().evaluate((target, fingers) => {
    const touch = (type: string, places: number[][]) => {
      const touches = places.map(([clientX, clientY], identifier) => new Touch({ identifier, target, clientX, clientY }))
      return !target.dispatchEvent(new TouchEvent(type, { touches, bubbles: true, cancelable: true, composed: true }))
    }
    touch('touchstart', fingers.map(() => [100, 100]))
    return touch('touchmove', fingers)
  }, fingers)
  expect(await isStopped([105, 130])).toBe(true)
  expect(await isStopped([105, 70])).toBe(false)
  expect(await isStopped([150, 130])).toBe(false)
  expect(await isStopped([105, 130], [90, 60])).toBe(false)
  await app.screen.locator('main').evaluate(main => main.scrollTop = 50)
  expect(await isStopped([105, 130])).toBe(false)
})

test('no built file has a regular expression with a lookbehind, which iPhones before iOS 16.4 can\'t read', () => {
  const folder = `${process.env.DIST ?? 'dist'}/assets`
  expect(readdirSync(folder).filter(file => /\(\?<[=!]/.test(readFileSync(`${folder}/${file}`, 'utf8')))).toEqual([])
})

import { expect, test } from '../app'

test('files of the app that fail to load are loaded again', async ({ app, page }) => {
  const failed = new Map<string, string>()
  await page.route(/assets\/(?:appmain|me|UserCard)-/, (route) => {
    const url = route.request().url()
    if (failed.has(url))
      return route.continue()
    failed.set(url, route.request().resourceType())
    return route.abort()
  })
  await app.signIn('producer', 'belmar', 'toMe')
  await expect(app.screen.locator('.who')).toHaveCSS('display', 'flex')
  // Many browsers never repeat a failed request of the type "script".
  expect(new Set(failed.values())).toEqual(new Set(['fetch', 'stylesheet']))
})

test('a screen looks the same if a style sheet that it shares with others is loaded late', async ({ app, page }) => {
  await page.route('**/assets/screens-*.css', route => route.abort(), { times: 1 })
  await app.signIn('producer', 'belmar', 'warningSel')
  await expect(app.screen.locator('.tag').first()).toHaveCSS('font-size', '14px')
})

test('if a screen fails to load, the user is told so, and a later tap opens it', async ({ app, page }) => {
  await app.signIn('producer', 'belmar', 'toMe')
  await page.route('**/assets/pwd*', route => route.abort())
  await app.tap('修改密码')
  await expect(page.getByText('页面加载失败，请检查网络后重试')).toBeVisible()
  await app.waitForScreen('toMe')
  await page.unroute('**/assets/pwd*')
  await app.tap('修改密码')
  await app.waitForScreen('toPwd')
})

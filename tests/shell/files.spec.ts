import { expect, test } from '../app'

test('files of the app that fail to load are loaded again', async ({ app, page }) => {
  const failed = new Set<string>()
  await page.route(/assets\/(?:appmain|me|Who)-/, (route) => {
    const isFirst = !failed.has(route.request().url())
    failed.add(route.request().url())
    return isFirst ? route.abort() : route.continue()
  })
  await app.signIn('producer', 'belmar', 'toMe')
  await expect(app.screen.locator('.who')).toHaveCSS('display', 'flex')
  expect([...failed].some(file => file.endsWith('.css'))).toBe(true)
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

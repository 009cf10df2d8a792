import { expect, test } from '../app'

const homes = [
  { who: 'producer', home: 'productwaste', path: '/home/homeData/wxfwcsy', figure: '待处理联单' },
  { who: 'operator', home: 'disposalunit', path: '/tranManifest/count', figure: '待办结联单' },
  { who: 'carrier', home: 'transport', path: '/home/homeData/ysdw', figure: '待派遣联单' },
]

for (const { who, home, path, figure } of homes) {
  test(`${home}: the to-do counter shows "–" until the server has sent a number`, async ({ app, server }) => {
    const sendReply = server.holdReply(path, { code: 200, data: null })
    await app.signIn(who, 'pelvar', home)
    const count = app.screen.getByRole('button', { name: figure })
    await expect(count).toHaveText(`–${figure}`)
    await app.receive(path, sendReply)
    await expect(count).toHaveText(`–${figure}`)
    await app.open('toMe')
    await app.open(home)
    await expect(count).toHaveText(new RegExp(`^\\d+${figure}`))
  })
}

test('a known count stays visible when refreshing it fails, and when the retry fails, too', async ({ app, page, server }) => {
  const path = '/home/homeData/ysdw'
  await app.signIn('carrier', 'pelvar', 'transport')
  const count = app.screen.getByRole('button', { name: '待派遣联单' })
  await expect(count).toHaveText(/^\d+/)
  const previousCount = await count.textContent()

  server.replyOnce(path, { status: 503 })
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  server.replyOnce(path, { status: 503 })
  await app.tap('加载失败，点击重试')
  await expect.poll(() => server.requests(path).length).toBe(3)
  await expect(app.screen.getByText('加载失败，点击重试')).toBeVisible()
  await expect(count).toHaveText(previousCount!)
  await app.tap('加载失败，点击重试')
  await expect(app.screen.getByText('加载失败，点击重试')).toHaveCount(0)
})

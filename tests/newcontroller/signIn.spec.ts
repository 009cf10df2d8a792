import { demoPassword } from '../../server/people'
import { declareScreens, expect, test } from '../unloaded'

test('the sign-in of the first generation leads to a choice of roles, and remembers the user', async ({ app, server }) => {
  await app.start()
  await declareScreens(app, 'newcontroller/index')
  await app.open('loginFirst111')
  const notice = app.page.getByRole('status')

  await app.tap('登录')
  await expect(notice).toHaveText('用户名、密码不能为空！')
  expect(server.requests('/login/login')).toHaveLength(0)

  const account = app.screen.getByLabel('账号')
  const password = app.screen.getByLabel('密码')
  await account.fill('jyqy2')
  await password.fill('12345')
  await app.tap('登录')
  await expect(notice).toHaveText('用户名或密码错误！')
  await password.fill(demoPassword)
  server.replyOnce('/login/login', { code: 200, data: { statusCode: 500 } })
  await app.tap('登录')
  await expect(notice).toHaveText('版本过低，请下载最新版本APP！')

  await app.tap('登录')
  await app.waitForScreen('loginSecound')
  expect(server.requests('/login/login').at(-1)).toEqual({ name: 'jyqy2', pass: demoPassword, sign: 'login', appVersion: '0.91' })
  await expect(app.screen.locator('.tile:enabled')).toHaveText(['产废单位', '经营单位'])
  expect(await app.page.evaluate(() => JSON.stringify(localStorage))).not.toContain(demoPassword)

  await app.tap('经营单位')
  await app.waitForScreen('management')
  await app.screen.getByRole('button', { name: '陈立' }).click()
  await expect(app.screen).toContainText('循环路9号')
  await app.tap('角色选取')
  await app.answer('是否返回角色选取')
  await app.tap('产废单位')
  await app.screen.getByRole('button', { name: '陈立' }).click()
  await app.tap('退出登录')
  await app.answer('是否退出登录')
  await app.waitForScreen('login')

  // Without a session, every screen leads back to the sign-in.
  await app.open('management')
  await app.answer('登录超时，请重新登录')
  await app.waitForScreen('loginFirst111')
  await expect(app.screen).toContainText('陈立')
  await app.tap('登录')
  await app.waitForScreen('loginSecound')

  // After another user's failed sign-in, the screen shows what they typed, not the previous user.
  await app.tap('返回')
  await app.tap('切换用户')
  await account.fill('cfqy')
  await password.fill('12345')
  await app.tap('登录')
  await expect(notice).toHaveText('用户名或密码错误！')
  await app.open('loginSecound')
  await app.tap('返回')
  await expect(account).toHaveValue('cfqy')
  await expect(password).toHaveValue('12345')
})

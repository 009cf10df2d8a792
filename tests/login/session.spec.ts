import type { App } from '../app'
import { demoPassword } from '../../server/people'
import { expect, test } from '../app'

test('the user is told only once that the sign-in has expired, even if several requests fail', async ({ app, page, server }) => {
  await app.signIn('producer')
  server.db('belmar').tokens.clear()
  await app.open('toAccoutAdd')
  await app.answer('登录超时，请重新登录')
  await app.waitForScreen('login')
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  expect(await page.evaluate(() => localStorage.getItem('token'))).toBeNull()
})

/** Returns to the app after the session has expired: the current screen reloads its data, and the sign-in opens. */
async function returnAfterExpiry(app: App) {
  await app.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await app.answer('登录超时，请重新登录')
  await app.waitForScreen('login')
}

async function signIn(app: App, account: string) {
  await app.fillIn(account, demoPassword)
  await app.tap('登录')
}

test('after a new sign-in, a form and its open picker are back, even before the code tables have loaded', async ({ app, server }) => {
  await app.start()
  await signIn(app, 'cfqy')
  await app.waitForScreen('rolepage')
  await app.open('toAccoutAdd')
  await app.screen.getByLabel('产生部门经办人').fill('张三')
  await app.choose('包装类型', '圆桶')
  await app.screen.getByLabel('废物俗称').click()
  await expect(app.screen.getByRole('heading', { name: '废矿物油' })).toBeVisible()
  server.db('belmar').tokens.clear()
  await returnAfterExpiry(app)
  let sendReply = () => {}
  server.replyOnce('/codeList/codeList', { after: new Promise<void>(resolve => sendReply = resolve) })
  await signIn(app, 'cfqy')
  await app.screen.getByRole('heading', { name: '废矿物油' }).click()
  await expect(app.screen.getByLabel('产生部门经办人')).toHaveValue('张三')
  await expect(app.screen.getByRole('textbox', { name: '包装类型' })).toHaveValue('圆桶')
  sendReply()
})

test('an open sheet is back after a new sign-in, and the back key doesn\'t close it before that', async ({ app, page, server }) => {
  await app.signIn('outlet', 'R37', 'gatherInboundSurplusAddToqa')
  await app.screen.getByRole('checkbox').first().click()
  await app.tap('全部出库')
  const sheet = app.screen.getByRole('dialog', { name: '出库' })
  await expect(sheet).toBeVisible()
  server.db('R37').tokens.clear()
  await returnAfterExpiry(app)
  await page.goBack()
  await app.answer('您确定要退出应用吗?', '取消')
  await signIn(app, 'dcwd')
  await expect(sheet).toBeVisible()
  await page.goBack()
  await expect(sheet).toBeHidden()
  await app.waitForScreen('gatherInboundSurplusAddToqa')
})

test('a form that was saved before the sign-in expired isn\'t shown as unsaved afterwards', async ({ app, page, server }) => {
  await app.signIn('province2', 'R37', 'toTranlanReply', { pkId: 'SQ0007', resPlanNo: 'KS1' })
  await app.screen.getByRole('radio', { name: '不同意' }).click()
  await app.screen.getByLabel('审查意见').fill('接受单位已满负荷')
  await app.tap('提交')
  await expect(page.getByText('提交成功')).toBeVisible()
  server.db('R37').tokens.clear()
  await returnAfterExpiry(app)
  await signIn(app, 'waisheng')
  await app.answer('提交成功')
  await app.waitForScreen('tranplan')
})

test('after a new sign-in, the user can still confirm that a record is to be sent again', async ({ app, page, server }) => {
  const save = '/tManageTranplanApproval/save'
  await app.signIn('province2', 'R37', 'toTranlanReply', { pkId: 'SQ0007', resPlanNo: 'KS1' })
  await app.screen.getByRole('radio', { name: '不同意' }).click()
  await app.screen.getByLabel('审查意见').fill('接受单位已满负荷')
  server.replyOnce(save, { status: 502 })
  await app.tap('提交')
  await app.answer('可能已经成功')
  await app.tap('提交')
  await expect(page.getByText('确定要再次提交吗')).toBeVisible()
  server.db('R37').tokens.clear()
  await returnAfterExpiry(app)
  await signIn(app, 'waisheng')
  await app.answer('确定要再次提交吗', '再次提交')
  await app.answer('提交成功')
  expect(server.requests(save)).toHaveLength(2)
})

test('a sign-in that expires while the user signs out doesn\'t suppress the next message about it', async ({ app, page, server }) => {
  let [expire, signOut] = [() => {}, () => {}]
  server.replyOnce('/admin/getNotice', { code: 100, after: new Promise<void>(resolve => expire = resolve) })
  server.replyOnce('/loginOut/loginOut', { after: new Promise<void>(resolve => signOut = resolve) })
  await app.signIn('producer')
  await app.tap('我的')
  await app.tap('退出登录')
  expire()
  await expect(page.getByText('登录超时，请重新登录')).toBeVisible()
  signOut()
  await app.answer('退出登录成功')
  await app.waitForScreen('login')
  await app.open('toAccoutAdd')
  await app.answer('登录超时，请重新登录')
})

test('a failed sign-out is reported and can be repeated, and any reply of the server completes it', async ({ app, page, server }) => {
  await app.signIn('producer', 'belmar', 'toMe')
  server.replyOnce('/loginOut/loginOut', { status: 502 })
  await app.tap('退出登录')
  await expect(page.getByText('网络连接异常,请重试...')).toBeVisible()
  server.replyOnce('/loginOut/loginOut', { code: 500, message: '任何答复都算退出' })
  await app.tap('退出登录')
  await app.answer('退出登录成功')
  await app.waitForScreen('login')
  expect(await page.evaluate(() => localStorage.getItem('token'))).toBeNull()
})

test('the back key goes to the previous screen, closes messages, and asks before leaving the app', async ({ app, page }) => {
  await app.signIn('producer')
  await app.tap('我的')
  await app.tap('修改密码')
  await app.waitForScreen('toPwd')
  await page.goBack()
  await app.waitForScreen('toMe')
  await app.tap('退出登录')
  await expect(page.getByRole('alertdialog')).toBeVisible()
  await page.goBack()
  await app.waitForScreen('login')
  await page.goBack()
  await app.answer('您确定要退出应用吗?', '取消')
  await app.waitForScreen('login')
  await page.goBack()
  await app.answer('您确定要退出应用吗?', '退出')
  await expect(page).toHaveURL('about:blank')
})

test('in the role hub, the back key signs the user out', async ({ app, page }) => {
  await app.signIn('producer')
  await page.goBack()
  await app.waitForScreen('login')
  await expect.poll(() => page.evaluate(() => localStorage.getItem('token'))).toBeNull()
})

test('while a request is running, the loading message blocks the keyboard and the back key', async ({ app, page, server }) => {
  await app.signIn('producer', 'belmar', 'toMe')
  let sendReply = () => {}
  server.replyOnce('/loginOut/loginOut', { after: new Promise<void>(resolve => sendReply = resolve) })
  await app.tap('退出登录')
  await expect(page.getByText('加载中...')).toBeVisible()
  await expect(app.screen).toBeVisible()
  await page.keyboard.press('Enter')
  await page.goBack()
  await app.waitForScreen('toMe')
  await expect(page.getByText('加载中...')).toBeVisible()
  expect(server.requests('/loginOut/loginOut')).toHaveLength(1)
  sendReply()
  await app.answer('退出登录成功')
})

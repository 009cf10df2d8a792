import type { Edition } from '../../src/records/editions'
import { demoPassword } from '../../server/people'
import { homeOf } from '../../src/mobile/login/signIn'
import { App, expect, test } from '../app'

const editions: [Edition, string, string][] = [
  ['belmar', 'Maredon', 'cfqy'],
  ['R37', 'Halvern', 'jyqy'],
  ['morvek', '危险废物转移监管', 'ysqy'],
  ['ostrel', '危险废物转移监管', 'yfqy'],
  // The phone's keyboard adds a space to a word that it suggests.
  ['pelvar', 'Corvista', 'sheng '],
  ['dunmar', 'Lunaret', 'cfqy2'],
]

for (const [edition, title, account] of editions) {
  test(`${edition}: ${account} signs in and finds the role hub`, async ({ app, page }) => {
    await app.start(edition, { isFirst: true })
    await page.getByRole('button', { name: '同意并继续' }).click()
    await expect(app.screen.getByRole('heading', { name: title })).toBeVisible()
    await app.fillIn(account, demoPassword)
    await app.tap('登录')
    await app.waitForScreen('rolepage')
    await expect.poll(() => page.evaluate(() => localStorage.getItem('wasteTypeList'))).not.toBeNull()
    const stored = await page.evaluate(() => JSON.stringify(localStorage))
    expect(stored).not.toContain(demoPassword)
  })
}

test('falden starts with a choice of sign-ins, and an authority signs in through the government\'s app', async ({ app, page }) => {
  await page.addInitScript(() => window.governmentSignOn = success => success('{"data":"sheng"}'))
  await app.start('falden')
  await app.waitForScreen('fdLogin')
  await app.tap('企业登录')
  await app.waitForScreen('login')
  await page.goBack()
  await app.answer('您确定要退出应用吗?', '取消')
  await app.tap('返回')
  await app.tap('生态环境部门')
  await app.waitForScreen('rolepage')
  await expect(app.screen.getByText('您好，卫国')).toBeVisible()
})

test('falden: after an expired sign-in, an unfinished form is restored for the same user only', async ({ app, page, server }) => {
  await page.addInitScript(() => window.governmentSignOn = success => success(JSON.stringify({ data: sessionStorage.officer ?? 'qu' })))
  for (const account of ['qu', 'shi']) {
    await app.start('falden')
    await app.tap('生态环境部门')
    await app.waitForScreen('rolepage')
    await app.open('storageTimeWarn')
    await app.screen.getByRole('button', { name: '处理', exact: true }).first().click()
    await app.screen.getByLabel('处理意见').fill('本月内转移')
    await app.screen.getByRole('radio', { name: '三个月' }).click()
    server.db('falden').tokens.clear()
    await app.tap('保存')
    await app.answer('登录超时，请重新登录')
    await page.evaluate(officer => sessionStorage.officer = officer, account)
    await app.tap('生态环境部门')
    await app.waitForScreen(account === 'qu' ? 'warningDeal' : 'rolepage')
  }
})

test('an authority can sign in even if the server sends its area as a number', async ({ app, server }) => {
  const { user, rolelist: roleIds, token } = await server.signIn('province', 'R37')
  await app.start('R37')
  server.replyOnce('/admin/loginApp/', { code: 200, data: { user: { ...user as object, homeAddress: 660000 }, roleIds, token, userLevel: 1, userType: 1 } })
  await app.fillIn('sheng', demoPassword)
  await app.tap('登录')
  await app.waitForScreen('rolepage')
})

test('nothing is sent without account, password and captcha', async ({ app, page, server }) => {
  await app.start()
  await app.tap('登录')
  await expect(page.getByText('用户名、密码、验证码不能为空！')).toBeVisible()
  expect(server.requests('/admin/loginApp/')).toHaveLength(0)
})

test('the captcha can be solved with the keyboard', async ({ app }) => {
  await app.start()
  const slider = app.screen.getByRole('slider')
  for (let step = 0; step < 10 && await slider.isVisible(); step++)
    await slider.press('PageUp')
  await expect(app.screen.getByText('验证成功')).toBeVisible()
})

test('a refused sign-in says why and keeps the account, not the password', async ({ app, page, server }) => {
  await app.start()
  await app.fillIn('cfqy', 'wrong')
  await app.tap('登录')
  await expect(page.getByText('账号或密码错误')).toBeVisible()
  await expect(app.screen.getByPlaceholder('请输入密码')).toHaveValue('')
  await expect(app.screen.getByPlaceholder('请输入登录账号')).toHaveValue('cfqy')

  server.replyOnce('/admin/loginApp/', { code: 200, message: '操作成功', data: null })
  await app.screen.getByPlaceholder('请输入密码').fill(demoPassword)
  await app.tap('登录')
  await expect(page.getByText('网络异常，请检查网络后重试')).toBeVisible()
  await app.waitForScreen('login')
})

test('a public key that failed to load with the screen is fetched again at the sign-in', async ({ app, page, server }) => {
  server.replyOnce('/admin/getPublicKey', { status: 503 })
  server.replyOnce('/admin/getPublicKey', { code: 200, data: '<html>' })
  await app.start()
  await app.fillIn('cfqy', demoPassword)
  await app.tap('登录')
  await expect(page.getByText('网络异常，请检查网络后重试')).toBeVisible()
  await app.tap('登录')
  await app.waitForScreen('rolepage')
})

test('after a refusal the next sign-in uses the server\'s present public key', async ({ app, page, server }) => {
  server.replyOnce('/admin/getPublicKey', { code: 200, data: JSON.stringify({ modulus: 'f'.repeat(256), exponent: '10001' }) })
  await app.start()
  await app.fillIn('cfqy', demoPassword)
  await app.tap('登录')
  await expect(page.getByText('账号或密码错误')).toBeVisible()
  await app.screen.getByPlaceholder('请输入密码').fill(demoPassword)
  await app.tap('登录')
  await app.waitForScreen('rolepage')
})

test('signing in as another user signs out the other tabs, but leaves an open sign-in form alone', async ({ app, page, server }) => {
  const signInAs = async (tab: App, account: string) => {
    await tab.start()
    await tab.fillIn(account, demoPassword)
    await tab.tap('登录')
    await tab.waitForScreen('rolepage')
  }
  const newTab = async () => new App(server, await page.context().newPage())
  const [otherTab, formTab] = [await newTab(), await newTab()]
  await signInAs(formTab, 'cfqy')
  await formTab.page.goBack()
  await formTab.screen.getByPlaceholder('请输入登录账号').fill('新来')
  await signInAs(app, 'cfqy')
  // Anything that the old page still shows when it is unloaded could have been submitted until then.
  await page.evaluate(() => addEventListener('pagehide', () => sessionStorage.left = document.body.textContent))

  await signInAs(otherTab, 'ysqy')
  await app.waitForScreen('login')
  expect(await page.evaluate(() => sessionStorage.left)).toBe('')
  await expect(formTab.screen.getByPlaceholder('请输入登录账号')).toHaveValue('新来')
})

test('a newer version stops the sign-in and leads to the download', async ({ app, page, server }) => {
  server.replyOnce('/admin/getAppVersion', { code: 200, data: '5.0.0' })
  await app.start('morvek')
  const download = page.waitForEvent('popup')
  await app.answer('应用版本低，请下载新版应用')
  expect((await download).url()).toContain('/morvek/download')
  server.replyOnce('/admin/getAppVersion', { code: 200, data: '5.0.0' })
  await app.fillIn('cfqy', demoPassword)
  await app.tap('登录')
  await app.answer('应用版本低，请下载新版应用')
  expect(server.requests('/admin/loginApp/')).toHaveLength(0)

  server.replyOnce('/admin/getAppVersion', { code: 200, data: '5.0.0' })
  await app.start('R37')
  await expect(page.getByText('发现新版本5.0.0')).toBeVisible()
  await expect(page.getByRole('button', { name: '立即升级' })).toBeVisible()
})

test('a slow version check doesn\'t delay the sign-in, and its failure is ignored afterwards', async ({ app, page, server }) => {
  const sendReply = server.holdReply('/admin/getAppVersion', { code: 500 })
  await app.start()
  await app.fillIn('cfqy', demoPassword)
  await app.tap('登录')
  await app.waitForScreen('rolepage')
  await app.receive('/admin/getAppVersion', sendReply)
  expect(await page.getByText('获取版本信息失败。').count()).toBe(0)
})

test('a home screen that failed to load after the sign-in opens at the next tap on the button', async ({ app, page }) => {
  await app.start('R37')
  await app.fillIn('gfhqy', demoPassword)
  await page.route('**/assets/*', route => route.abort())
  await app.tap('登录')
  await expect(page.getByText('页面加载失败')).toBeVisible()
  await page.unroute('**/assets/*')
  await app.tap('登录')
  await app.waitForScreen('specificationIndex')
})

for (const file of ['settings.js', 'assets/index-*.js', 'assets/index-*.css']) {
  test(`if ${file} fails to load at the start, it is requested again`, async ({ app, page }) => {
    await page.route(`**/${file}`, route => route.abort(), { times: 1 })
    await app.start()
    await expect(app.screen.getByRole('heading', { name: 'Maredon' })).toBeVisible()
    await expect(page.locator('html')).toHaveCSS('--brand', /#/)
  })
}

test('if the version check fails, the user is told so without a dialog', async ({ app, page, server }) => {
  server.replyOnce('/admin/getAppVersion', { code: 500, message: '系统维护中' })
  await app.start()
  await expect(page.getByText('获取版本信息失败。')).toBeVisible()
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
})

test('in the national edition, the first screen depends on the user\'s account, area and roles', () => {
  const user = { account: 'a', type: '0', userType: '0', homeAddress: '660101' }
  const cases: [object, string[], string][] = [
    [user, ['gfhkhqy'], 'specificationIndex'],
    [user, ['gfhkhqy', 'wxfwcsy'], 'rolepage'],
    [{ ...user, type: '1', account: 'gfh01' }, ['ADMIN_ROLE'], 'specificationIndex'],
    [{ ...user, type: '1', homeAddress: '000000' }, ['ADMIN_ROLE'], 'nationaldepartment'],
    [{ ...user, userType: '1', homeAddress: '310000' }, ['x'], 'nationaldepartment'],
    [{ ...user, userType: '1', homeAddress: '110000' }, ['x'], 'rolepage'],
    [{ ...user, homeAddress: '310000' }, ['x'], 'rolepage'],
  ]
  expect(cases.map(([who, roles]) => homeOf(who as any, roles))).toEqual(cases.map(([, , home]) => home))
})

import type { App } from '../app'
import { registrationTexts } from '../../server/routes/accounts/registration'
import { isGoodPassword } from '../../src/mobile/login/register/registration'
import { enterInfoOf } from '../../src/records/registeredEnterprise'
import { expect, test } from '../app'

const [name, organisation, code] = registrationTexts.map(({ text }) => text)
const service = '/tStandardizedAssessmentEnterpriseController'
const password = 'Moju#2026'

async function choose(app: App) {
  await app.screen.getByLabel('企业名称').fill(name)
  await app.screen.getByLabel('组织机构代码').fill(organisation)
  await app.tap('查询')
  await expect(app.screen.getByText('方正').first()).toBeVisible()
  await app.tap('确认企业')
  await app.waitForScreen('standizedEnterRegister')
}

test('an enterprise registers, and signs in with its new account', async ({ app, page, server }) => {
  await app.start('R37')
  await page.evaluate(() => localStorage.setItem('token', '"of an earlier user"'))
  await app.tap('注册')
  await app.tap('废铅电池收集试点单位')
  await app.answer(/请在电脑端，前往Brevald统一登录门户，地址http.*进行注册！/)
  await app.tap('规范化评估企业')
  await app.tap('下一步')
  await app.answer('请选择企业')
  await app.tap('选择')
  await app.tap('确认企业')
  await app.answer('请先查询企业再确认！')
  await choose(app)
  await expect(app.screen.getByText('青岚省 / 甲城市 / 东湖区')).toBeVisible()
  await app.tap('下一步')

  const field = (label: string) => app.screen.getByLabel(label)
  await app.tap('立即注册')
  await app.answer('密码不能为空!')
  for (const label of ['用户密码', '确认密码'])
    await field(label).fill('moju')
  await field('验证码').fill('1')
  await app.tap('立即注册')
  await app.answer('登录密码最少8位，并且必须包含数字、字母、特殊字符(!@#$._)！')
  await expect(field('用户密码')).toBeFocused()
  for (const label of ['用户密码', '确认密码'])
    await field(label).fill(password)
  for (const refusal of [500, 101]) {
    server.replyOnce(`${service}/register/getVerifyCode`, { code: refusal, message: '短信发送失败' })
    await app.tap('获取验证码')
    await app.answer('短信发送失败')
  }
  await app.tap('获取验证码')
  await expect(app.screen.getByText(/^\d+秒后重试$/)).toBeVisible()
  await app.tap('立即注册')
  await app.answer('验证码错误')
  await field('验证码').fill(code)
  await app.tap('立即注册')
  await app.answer('注册成功!')
  await app.waitForScreen('login')
  const [, sent] = server.requests(`${service}/register/saveEnter`)
  expect(sent).toMatchObject({ unitName: name, qhmc: '青岚省 / 甲城市 / 东湖区', userName: '13900071001' })
  expect(JSON.stringify(sent)).not.toContain(password)
  expect(server.requestLog.filter(({ token }) => token)).toEqual([])

  await app.fillIn('13900071001', password)
  await app.tap('登录')
  await expect(app.screen).not.toHaveAttribute('data-screen', 'login')
  expect(await page.evaluate(() => JSON.parse(localStorage.getItem('user')!))).toMatchObject({ enterName: name })
})

test('a failed search for the enterprise can be repeated, and nothing is sent without the public key', async ({ app, server }) => {
  server.replyOnce(`${service}/getNationEnterpriseInfo/1/10`, { status: 503 })
  await app.start('R37')
  await app.open('standizedEnterRegister')
  await app.tap('选择')
  await app.screen.getByLabel('企业名称').fill(name)
  await app.tap('查询')
  await app.answer('请输入组织机构代码后查询')
  await app.screen.getByLabel('组织机构代码').fill(organisation)
  await app.tap('查询')
  await app.answer('网络异常，请检查网络后重试')
  await choose(app)

  for (const _ of ['opening', 'sending'])
    server.replyOnce('/admin/getPublicKey', { status: 503 })
  await app.tap('下一步')
  for (const label of ['用户密码', '确认密码'])
    await app.screen.getByLabel(label).fill(password)
  await app.screen.getByLabel('验证码').fill(code)
  await app.tap('立即注册')
  await expect(app.page.getByText('网络异常，请检查网络后重试')).toBeVisible()
  expect(server.requests(`${service}/register/saveEnter`)).toHaveLength(0)
})

test('a password has 8 to 18 characters, with a letter, a digit and a special character', () => {
  const cases = { 'abcdef1.': true, '密码 abc1$': true, 'abcde1.': false, 'abcdefgh1': false, 'abcdefg.': false, '1234567.': false, [`a1.${'x'.repeat(16)}`]: false }
  for (const [text, isGood] of Object.entries(cases))
    expect(isGoodPassword(text), text).toBe(isGood)
})

test('a mobile number that the register sends as a number instead of a string is accepted', () => {
  expect(enterInfoOf({ lxrsj: 13900071001 } as any)).toMatchObject({ phone: '13900071001' })
})

import type { App } from '../app'
import { addExamination } from '../../server/routes/transport/examinations'
import { drivers, escorts } from '../../server/routes/transport/transport'
import { expect, test } from '../app'

/** Turns the wheels of a date field to a year. */
async function chooseYear(app: App, field: string, year: number) {
  await app.screen.getByRole('textbox', { name: field }).click()
  await app.screen.getByRole('button', { name: `${year}年` }).press('Enter')
  await app.tap('确定')
}

test('a new driver appears in the list, signs in by phone number, and can be dispatched until disabled', async ({ phone, server, app: newcomer }) => {
  test.slow()
  const app = await phone('carrier', 'belmar', 'transport')
  await app.tap('司机管理')
  await app.tap('查询条件')
  await app.screen.getByLabel('司机姓名').fill('马力')
  await app.page.keyboard.press('Enter')
  await expect(app.screen.locator('.card')).toHaveCount(1)
  await app.tap('添加司机')
  await app.tap('保存')
  await app.answer('请填写司机姓名')
  await app.screen.getByLabel('司机姓名').fill('新来')
  await app.screen.getByLabel('手机号码').fill('13800010001')
  await app.screen.getByLabel('手机号码').press('Tab')
  await app.answer('该账号已存在')
  await app.screen.getByLabel('手机号码').fill('1390013900')
  await app.tap('返回')
  await app.answer('填写的内容尚未保存', '取消')
  await expect(app.screen.getByText('请输入正确的手机号码')).toBeVisible()
  await app.screen.getByLabel('手机号码').clear()
  await app.page.keyboard.insertText('+86 139-0013 9000')
  await expect(app.screen.getByLabel('手机号码')).toHaveValue('13900139000')
  // An iPhone's autofill sets the number without any keystrokes.
  await app.screen.getByLabel('手机号码').evaluate((field: HTMLInputElement) => {
    field.value = '139 0013 9000'
    field.dispatchEvent(new Event('input', { bubbles: true }))
  })
  await expect(app.screen.getByLabel('手机号码')).toHaveValue('13900139000')
  await app.screen.getByLabel('驾驶证号').fill('660101198803070011')
  await app.tap('保存')
  await app.answer('请选择准驾车型')
  await app.screen.getByRole('checkbox', { name: 'B2' }).click()
  await app.screen.getByRole('checkbox', { name: 'A2' }).click()
  const thisYear = new Date().getFullYear()
  await chooseYear(app, '驾驶证有效期开始时间', thisYear)
  await chooseYear(app, '驾驶证有效期结束时间', thisYear)
  await app.tap('保存')
  await app.answer('驾驶证有效期结束时间应大于开始时间')
  await chooseYear(app, '驾驶证有效期结束时间', thisYear + 1)
  await app.screen.getByLabel('驾驶证正面').setInputFiles('public/icon.svg')
  await app.tap('保存')
  await app.answer('请上传附件')
  await app.screen.getByLabel('驾驶证反面').setInputFiles('public/icon.svg')
  await app.tap('保存')
  await app.answer('保存成功')
  await expect(app.card('新来')).toBeVisible()
  expect(drivers(server.db('belmar'))[0]).toMatchObject({ drivername: '新来', dlicensetype: 'B2,A2', driverno: expect.stringMatching(/^\d{4}$/) })

  await newcomer.start('belmar')
  await newcomer.fillIn('', 'Sj@13900139000')
  await newcomer.screen.getByPlaceholder('请输入登录账号').click()
  // Phones copy a number with invisible characters.
  await newcomer.page.keyboard.insertText('\u202D139 0013-9000\u202C')
  await newcomer.tap('登录')
  await newcomer.waitForScreen('rolepage')

  const countOffered = async () => {
    const carrier = await phone('carrier', 'belmar', 'transport')
    await carrier.tap(/待派遣联单/)
    await carrier.screen.getByRole('button', { name: '派遣联单' }).first().click()
    await carrier.screen.getByRole('textbox', { name: '司机' }).click()
    await expect(carrier.screen.getByRole('option', { name: '马力' })).toBeVisible()
    return carrier.screen.getByRole('option', { name: '新来' }).count()
  }
  expect(await countOffered()).toBe(1)
  await app.card('新来').getByRole('switch', { name: '启用' }).click()
  await app.answer('确定停用该司机？', '确认')
  await expect(app.card('新来').getByRole('switch', { name: '允许自行接单' })).toBeDisabled()
  expect(await countOffered()).toBe(0)
})

test('a switch changes only once the server has agreed, and an expired licence keeps it off', async ({ phone, server }) => {
  const app = await phone('carrier', 'morvek', 'transPeople')
  const enableSwitch = (name: string) => app.card(name).getByRole('switch', { name: '启用' })
  await enableSwitch('石休').click()
  await app.answer('押运员资质证已过期，重新编辑可启用!')
  await expect(enableSwitch('石休')).not.toBeChecked()

  await enableSwitch('高护').click()
  await app.answer('确定停用该押运员？', '取消')
  await expect(enableSwitch('高护')).toBeChecked()
  server.replyOnce('/tBasTranEscort/updateTBasTranEscortById/P3101/0', { code: 500, message: '押运员正在执行任务' })
  await enableSwitch('高护').click()
  await app.answer('确定停用该押运员？', '确认')
  await app.answer('押运员正在执行任务')
  await expect(enableSwitch('高护')).toBeChecked()
  await enableSwitch('高护').click()
  await app.answer('确定停用该押运员？', '确认')
  await expect(enableSwitch('高护')).not.toBeChecked()
  expect(escorts(server.db('morvek'))[0].enable).toBe('0')
})

test('an escort can be edited once their record has loaded, keeps their number, and can be deleted', async ({ phone, server }) => {
  const app = await phone('carrier', 'R37', 'transPeople')
  server.replyOnce('/tBasTranEscort/P3104', { code: 500, message: '系统繁忙' })
  const card = app.card('石休')
  await card.getByRole('button', { name: '石休' }).click()
  await card.getByRole('button', { name: '编辑' }).click()
  await app.answer('系统繁忙')
  await expect(app.screen.getByLabel('押运员姓名')).toHaveCount(0)
  await app.tap('加载失败，点击重试')
  await expect(app.screen.getByLabel('押运员姓名')).toHaveValue('石休')
  const nextYear = new Date().getFullYear() + 1
  await chooseYear(app, '资格证有效期结束时间', nextYear)
  await app.tap('保存')
  await app.answer('保存成功')
  expect(server.requests('/tBasTranEscort/P3104', 'PUT')).toEqual([expect.objectContaining({ escortno: '3104', licenseTimeStart: '2021-06-01', licenseTime: expect.stringContaining(String(nextYear)) })])
  expect(server.requests('/tBasTranEscort/P3104', 'PUT')[0]).not.toHaveProperty('isAdd')
  await card.getByRole('button', { name: '编辑' }).click()
  await app.tap('保存')
  await app.answer('保存成功')

  await card.getByRole('switch', { name: '启用' }).click()
  await expect(card.getByRole('switch', { name: '启用' })).toBeChecked()
  await card.getByRole('button', { name: '删除' }).click()
  await app.answer('确定删除该押运员？', '确认')
  await app.answer('删除成功')
  await expect(card).toHaveCount(0)
})

test('a transport unit sees which drivers and escorts the province refused, and why', async ({ phone, server }) => {
  const reason = '驾驶证照片模糊'
  for (const examineid of ['BD3103', 'P3103'])
    addExamination(server.db('belmar'), { examineid, approvalResult: '2', approvalOpinion: reason, examinePerson: '卫国' })
  const app = await phone('carrier', 'belmar')
  for (const [screen, name] of [['transDriver', '欧阳建国'], ['transPeople', '古丽米热']]) {
    await app.open(screen)
    await app.card('校核不通过').getByRole('button', { name }).click()
    await expect(app.card(name)).toContainText(`校核状态校核不通过校核意见${reason}`)
  }
})

test('a driver sees the account that is signed in, and returns to the usual sign-in screen on signing out', async ({ phone }) => {
  const app = await phone('driver', 'falden', 'driverinfo')
  await expect(app.screen).toContainText('13800010001')
  await app.tap('返回角色选取')
  await app.answer('是否返回角色选取', '取消')
  await app.tap('退出登录')
  await app.answer('是否退出登录')
  await app.waitForScreen('login')
})

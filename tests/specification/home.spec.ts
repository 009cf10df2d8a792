import type { Assessment } from '../../server/routes/assessments/assessmentSeed'
import { assessments } from '../../server/routes/assessments/assessmentSeed'
import { filterOfArea } from '../../src/mobile/specification/listFilter'
import { expect, test } from '../app'

test('a new assessor registers once, and can then open the other screens', async ({ phone, server }) => {
  const app = await phone('newcomer', 'R37', 'specificationIndex')
  const form = app.screen.getByRole('dialog')
  await form.getByLabel('真实姓名').fill('宋新')
  await form.getByRole('button', { name: '确定' }).click()
  await app.answer('部门名称不能为空！')
  await form.getByLabel('所在部门').fill('东湖区生态环境分局固废科')
  await form.getByLabel('手机号码').fill('12800080009')
  await form.getByRole('button', { name: '确定' }).click()
  await app.answer('请填写正确的手机号码！')
  await form.getByLabel('手机号码').fill('13800080009')

  server.replyOnce('/tBasNationalStandardized/saveCheckPeople', { code: '500', message: '系统繁忙' })
  await form.getByRole('button', { name: '确定' }).click()
  await app.answer('系统繁忙')
  await form.getByRole('button', { name: '确定' }).click()
  await expect(app.page.getByText('信息保存成功！')).toBeVisible()

  await app.tap(/自利用处置专项/)
  await app.waitForScreen('specialMeasuresIndex')
  await app.tap('返回')
  await app.waitForScreen('specificationIndex')
  await expect(form).toBeHidden()
  await app.tap('返回')
  await app.answer('是否退出登录')
})

test('an assessor isn\'t asked to register again if the server can\'t look up their registration', async ({ phone, server }) => {
  server.replyOnce('/tBasNationalStandardized/getCheckPeople', { code: '500', message: '系统繁忙' })
  const app = await phone('inspector3', 'R37', 'specificationIndex')
  await app.answer('系统繁忙')
  await expect(app.screen.getByRole('dialog')).toHaveCount(0)
  await app.tap(/自利用处置专项/)
  await app.waitForScreen('specialMeasuresIndex')
})

test('the assessment\'s home screen leads back to the role page if it was opened from there', async ({ phone }) => {
  const app = await phone('national', 'R37', 'rolepage')
  await app.open('specificationIndex37')
  await app.screen.getByRole('button', { name: '关闭' }).click()
  await app.tap('返回')
  await app.waitForScreen('rolepage')
})

test('the statistics count the enterprises assessed in each area below', async ({ phone, server }) => {
  const years = String(new Date().getFullYear())
  const rows = assessments(server.db('R37'))
  const assessed = (enterid: string, dataStatus = '1') => ({ ...rows[0], enterid, years, dataStatus }) as Assessment
  rows.splice(0, rows.length, assessed('E1001'), assessed('E1001'), assessed('E1007'), assessed('E1002', '0'))
  const app = await phone('inspector1', 'R37', 'specificationIndex')
  await expect(app.screen.getByText('青岚省2')).toBeVisible()
  await app.tap('甲城市 1')
  await expect(app.screen.getByText('查询条件：甲城市')).toBeVisible()
})

test('on return from an area\'s list, the area\'s line in the statistics is still in view', async ({ phone, server }) => {
  const areas = Array.from({ length: 31 }, (_, index) => ({ sfmc: `第${index + 1}省`, sfdm: `${index + 11}0000`, qysl: 1, sjmc: '全国' }))
  const path = '/tBasNationalStandardized/getAssessCount'
  const reply = { code: '200', data: { total: 31, assesList: areas } }
  server.replyOnce(path, reply)
  const app = await phone('national', 'R37', 'specificationIndex37')
  await app.screen.getByRole('button', { name: '关闭' }).click()
  const line = app.screen.getByRole('button', { name: '第30省' })
  await line.click()
  await app.waitForScreen('businessEstimate')
  const sendReply = server.holdReply(path, reply)
  await app.tap('返回')
  await app.waitForScreen('specificationIndex37')
  await app.receive(path, sendReply)
  await expect(line).toBeInViewport()
})

test('a line of the statistics filters the list by the area code of its own level only', () => {
  const areas = ['110000', 110100, '110101'].map((area) => {
    const { provinceCode, cityCode, countyCode } = filterOfArea(area)
    return [provinceCode, cityCode, countyCode]
  })
  expect(areas).toEqual([['110000', '', ''], ['', '110100', ''], ['', '', '110101']])
})

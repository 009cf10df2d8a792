import type { App } from '../app'
import dayjs from 'dayjs'
import { expect, test } from '../app'

const name = '甲城食品包装有限公司'

async function openRecords(app: App) {
  await app.card(name).getByRole('heading').click()
  await app.screen.getByRole('tab', { name: '评估记录' }).click()
  await app.waitForScreen('businessEstimateStandDetail')
}

async function takeDate(app: App, field: string, year: number) {
  await app.screen.getByRole('textbox', { name: field }).click()
  const sheet = app.screen.getByRole('dialog')
  await sheet.getByText(`${year}年`).click()
  await sheet.getByRole('button', { name: '确定' }).click()
  await expect(sheet).toBeHidden()
}

async function submit(app: App) {
  await app.tap('立即提交')
  await app.answer('是否确认提交')
  await app.answer('提交成功!')
  await app.waitForScreen('businessEstimateStandDetail')
}

/** Reports a problem with the storage, to be corrected by next year. */
async function assess(app: App) {
  await app.tap(/企业评估/)
  await app.tap('确定')
  await openRecords(app)
  await app.tap('填报本年度规范化评估')
  const item = app.screen.locator('.item').filter({ hasText: '贮存场所地面硬化' })
  await item.getByRole('button', { name: '减分' }).click()
  await item.getByLabel('问题描述').fill('地面开裂')
  await item.getByLabel('整改措施').fill('修补地面')
  await takeDate(app, '整改截止日期', dayjs().year() + 1)
  await item.getByLabel('添加照片').setInputFiles('public/icon.svg')
  await expect(item.getByRole('button', { name: '照片1', exact: true })).toBeVisible()
  await submit(app)
}

async function requestReturn(app: App) {
  await app.tap('退回')
  await app.screen.getByRole('dialog', { name: '退回理由' }).getByRole('textbox').fill('措施有误')
  await app.screen.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await app.answer('提交成功!')
}

async function grantReturn(app: App) {
  await app.tap(/待办提醒/)
  await app.card('措施有误').getByRole('button', { name: '同意退回', exact: true }).click()
  await app.answer('确定同意退回？')
  await expect(app.card('措施有误')).toContainText('审批结果同意')
}

async function correct(app: App) {
  await app.open('specificationIndex')
  await app.tap(/待办提醒/)
  await app.card('措施有误').getByRole('button', { name: '重新进行规范化评估' }).click()
  await app.screen.getByLabel('整改措施').fill('重做防渗层')
  await submit(app)
}

async function openProblem(app: App, action: string) {
  await app.open('specificationIndex')
  await app.tap(/问题追踪/)
  for (const choice of ['问题状态', '是否超期', '是否延期'])
    await app.screen.getByRole('radiogroup', { name: choice }).getByRole('radio', { name: '全部' }).click()
  await app.tap('确定')
  await app.card(name).first().getByRole('button', { name: action }).click()
}

async function extendDeadline(app: App) {
  await app.card('问题1').click()
  await app.screen.getByRole('radiogroup', { name: '是否完成整改' }).getByRole('radio', { name: '否' }).click()
  await app.screen.getByRole('radiogroup', { name: '是否延长整改时限' }).getByRole('radio', { name: '是' }).click()
  await takeDate(app, '延长整改时间', dayjs().year() + 2)
  await app.tap('确定')
  await app.answer('保存成功!')
  await expect(app.card('问题1')).toContainText('已延期')
}

async function recordAsRectified(app: App) {
  await app.card('问题1').click()
  await app.screen.getByRole('radio', { name: '是' }).click()
  await app.screen.getByLabel('完成整改说明').fill('防渗层已重做')
  await app.screen.getByLabel('添加照片').setInputFiles('public/icon.svg')
  await expect(app.screen.getByRole('button', { name: '照片1', exact: true })).toHaveCount(2)
  await takeDate(app, '完成整改时间', dayjs().year())
  await app.tap('确定')
  await app.answer('保存成功!')
  await expect(app.card('问题1')).toContainText('已完成整改')
}

test('after a self-assessment, the city\'s assessment is returned and corrected, and its problem rectified', async ({ phone }) => {
  test.slow()
  const enterprise = await phone('assessed', 'R37', 'specificationIndex')
  await enterprise.tap(/企业评估/)
  await openRecords(enterprise)
  await enterprise.tap('填报本年度规范化评估')
  await submit(enterprise)

  const city = await phone('inspector2', 'R37', 'specificationIndex')
  await assess(city)
  await requestReturn(city)
  await grantReturn(await phone('inspector1', 'R37', 'specificationIndex'))
  await correct(city)
  await expect(city.screen.getByRole('button', { name: '退回', exact: true })).toBeHidden()
  await openProblem(city, '处理')
  await extendDeadline(city)
  await recordAsRectified(city)

  await enterprise.open('specificationIndex')
  await enterprise.tap(/企业评估/)
  await openRecords(enterprise)
  await expect(enterprise.card(`${dayjs().format('YYYY-MM-DD')}企业自评`)).toBeVisible()
  await expect(enterprise.card(`提交${dayjs().format('YYYY-MM-DD')}顾城评估`)).toBeVisible()
  await openProblem(enterprise, '查看')
  await enterprise.card('问题1').click()
  await enterprise.waitForScreen('problemView')
  await expect(enterprise.screen.getByText('重做防渗层')).toBeVisible()
  await expect(enterprise.screen.getByText('防渗层已重做')).toBeVisible()
})

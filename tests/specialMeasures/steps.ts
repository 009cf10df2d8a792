import type { App } from '../app'
import { expect } from '../app'

export const formOf = (app: App) => app.page.getByRole('dialog', { name: '填报信息' })
export const pickerOf = (app: App) => app.page.getByRole('dialog', { name: '关联废物选择' })

export async function openRecord(app: App) {
  await app.tap(/企业排查/)
  await app.tap('确定')
  await app.card('甲城精密机械有限公司').getByRole('button', { name: '填报' }).click()
  await expect(app.screen.getByLabel('经度')).toHaveValue('116.4125')
}

export async function includeInCampaign(app: App, ...types: string[]) {
  await app.screen.getByRole('radio', { name: '是' }).click()
  await app.answer('是否需排查提交后不可修改，请谨慎选择！')
  for (const name of types)
    await app.screen.getByRole('checkbox', { name, exact: true }).click()
}

async function linkWaste(app: App, waste: string) {
  await formOf(app).getByLabel('关联的废物').click()
  await pickerOf(app).getByRole('checkbox', { name: waste }).click()
  await pickerOf(app).getByRole('button', { name: '选择完毕' }).click()
}

export async function addFacility(app: App, section: string, name: string, method: [label: string, option: string], waste: string) {
  await app.screen.locator('section.facilities').filter({ hasText: section }).getByRole('button', { name: '添加' }).click()
  const form = formOf(app)
  await form.getByLabel('设施名称').fill(name)
  await form.getByRole('textbox', { name: method[0] }).click()
  await form.getByRole('option', { name: method[1] }).click()
  await linkWaste(app, waste)
}

export async function photograph(app: App) {
  await app.page.getByLabel('添加照片').setInputFiles('public/icon.svg')
  await expect(formOf(app).getByRole('button', { name: '照片1', exact: true })).toBeVisible()
}

/** Opens the record of an enterprise and adds its first facility. */
export async function recordEvaporator(app: App) {
  await openRecord(app)
  await app.tap('确认继续')
  await includeInCampaign(app, '处置')
  await addFacility(app, '处置', '废液蒸发装置', ['处置方式', 'D9'], '废切削液')
  await formOf(app).getByRole('button', { name: '确认' }).click()
}

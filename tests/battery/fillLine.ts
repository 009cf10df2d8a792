import type { Locator } from '@playwright/test'
import type { App } from '../app'

/** Fills in batteries of one model, in a form or on a card. */
export async function fillLine(app: App, place: Locator, { weight = '12.5', number = '8' } = {}) {
  for (const [field, option] of Object.entries({ 品牌: '甲城', 产品类别: '起动型铅蓄电池', 分类: '完整电池' })) {
    await place.getByLabel(field).click()
    await app.screen.getByRole('option', { name: option }).click()
  }
  for (const [field, text] of Object.entries({ 型号: '6-QW-60', 重量: weight, 数量: number, 来源: '顺达汽车维修' }))
    await place.getByLabel(field, { exact: true }).fill(text)
}

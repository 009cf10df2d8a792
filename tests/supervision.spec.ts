/** How a county supervises its enterprises: it gets a warning, looks up the enterprise, decides, reads the ledgers, and assesses on site. */
import type { App } from './app'
import { today } from '../src/records/dates'
import { expect, test } from './app'

const enterprise = '甲城精密机械有限公司'

test('morvek: a county handles a warning, reads the enterprise\'s records, and begins an assessment', async ({ phone }) => {
  test.slow()
  const county = await phone('county', 'morvek', 'department')
  const warnings = county.screen.getByRole('button', { name: '预警管理' })
  await expect(warnings).toHaveText(/^\d+/)
  const count = Number.parseInt((await warnings.textContent())!)
  await county.picture('figures')

  await warnings.click()
  await county.tap(/产废单位贮存时长预警/)
  await county.card('红色预警').first().getByRole('button', { name: '处理' }).click()
  await county.picture('warning')
  await county.screen.getByLabel('处理意见').fill('本月内转移')
  await lookUp(county)
  await decide(county)

  await county.open('department')
  await expect(warnings).toHaveText(new RegExp(`^${count - 1}\\s`))
  await readLedgers(county)

  await county.open('department')
  await county.tap('产废企业考核')
  await assess(county)
})

/** Looks up in the archive what the enterprise has filed and recorded. */
async function lookUp(county: App) {
  await county.screen.getByText('企业档案').click()
  await county.waitForScreen('enterSelectarchives')
  await expect(county.screen.locator('.card')).toHaveCount(1)
  await county.card(enterprise).first().getByRole('button', { name: '查看' }).click()
  await county.waitForScreen('enterSelectDel')
  await county.screen.getByRole('tab', { name: '电子 联单' }).click()
  await expect(county.screen.getByRole('img', { name: /移出量|没有数据/ })).toBeVisible()
  await county.picture('archive')
  for (const name of ['enterSelectarchives', 'warningDeal']) {
    await county.tap('返回')
    await county.waitForScreen(name)
  }
}

/** Completes the decision; what was entered before is still there. */
async function decide(county: App) {
  await expect(county.screen.getByLabel('处理意见')).toHaveValue('本月内转移')
  await expect(county.screen.getByRole('radio')).toHaveText(['一个月', '三个月', '六个月', '永久关闭', '自定义'])
  await county.screen.getByRole('radio', { name: '一个月' }).click()
  await county.tap('保存')
  await county.waitForScreen('storageTimeWarn')
}

/** Reads what the county's enterprises produced today. */
async function readLedgers(county: App) {
  await county.tap('企业台账')
  await county.tap('产废台账')
  await expect(county.card(enterprise).first()).toContainText(today())
  await county.picture('ledgers')
}

/** Only an enterprise that has assessed itself can be assessed. */
async function assess(county: App) {
  await county.tap('选择')
  await county.waitForScreen('enterSelect')
  await county.card('东湖顺达汽车维修有限公司').first().getByRole('button', { name: '选择' }).click()
  for (const [field, text] of Object.entries({ 现场负责人: '尤顺', 职务: '厂长', 联系电话: '19900010003' }))
    await county.screen.getByLabel(field).fill(text)
  await county.tap('下一步')
  await expect(county.screen).toContainText('1 / 14')
  await county.screen.locator('.item').first().getByRole('button', { name: /^[\d.]+分$/ }).first().click()
  await county.picture('assess')
}

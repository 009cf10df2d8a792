import { expect, test } from '../app'

const question = '填写的内容尚未保存，是否离开？'

test('leaving a form asks before text that the user typed is lost, but not for prefilled values', async ({ app, page }) => {
  await app.signIn('producer', 'belmar', 'toAccountSurplus')
  await app.open('toAccoutAdd')
  await expect(app.screen.getByLabel('运送部门经办人')).not.toHaveValue('')
  await app.tap('返回')
  await app.waitForScreen('productwaste')

  await app.open('toAccoutAdd')
  await app.screen.getByLabel('贮存库位').fill('A03')
  await app.tap('返回')
  await app.answer(question, '取消')
  await page.goBack()
  await app.answer(question, '取消')
  await expect(app.screen.getByLabel('贮存库位')).toHaveValue('A03')
  await page.goBack()
  await app.answer(question)
  await app.waitForScreen('productwaste')
})

test('after going back, the browser is still at the history entry that the last tap added', async ({ app, page }) => {
  await app.signIn('producer')
  await app.tap('产废企业')
  await app.tap('添加入库台账')
  await app.waitForScreen('toWasteList')
  const browser = await page.context().newCDPSession(page)
  const entry = async () => {
    const { currentIndex, entries } = await browser.send('Page.getNavigationHistory')
    return entries[currentIndex].id
  }
  const entryBefore = await entry()
  for (const screen of ['productwaste', 'rolepage']) {
    await page.goBack()
    await app.waitForScreen(screen)
    await expect.poll(entry).toBe(entryBefore)
  }
})

test('an opinion on a report is kept while another tab is open, and leaving asks before it is lost', async ({ app }) => {
  await app.signIn('county', 'dunmar', 'industryReport')
  await app.card('甲城精密').getByRole('button', { name: '详细信息' }).click()
  await app.screen.getByRole('tab', { name: '审批信息' }).click()
  await app.screen.getByRole('radio', { name: '不通过' }).click()
  await app.screen.getByRole('textbox').fill('产生量有误')
  for (const back of ['tab', 'button'] as const) {
    await app.screen.getByRole('tab', { name: '一般工业固废年报详细' }).click()
    await expect(app.card('一般固废信息').first()).toBeVisible()
    await app.screen.getByRole(back, { name: /审批信息|返回/ }).click()
    await expect(app.screen.getByRole('textbox')).toHaveValue('产生量有误')
  }
  await app.tap('返回')
  await app.answer(question, '取消')
  await expect(app.screen.getByRole('textbox')).toHaveValue('产生量有误')
})

const reviews = [
  ['county', 'belmar', 'ManagePlanQuery', '审核', 'tBasMagPlanEntNew'],
  ['county', 'belmar', 'tBasYearHgenReport', '审核', 'tBasYearHgenBaseReport'],
  ['county2', 'belmar', 'tBasYearCerReport', '审核', 'tBasYearCerBase21Report'],
  ['city2', 'belmar', 'tBasCerBase', '审核', 'tBasCerBaseInfo'],
  ['province', 'morvek', 'wasteReportAudit', '确认申请', 'wasteReportDetail'],
  ['province', 'R37', 'tranplan', '审查', 'toTranplanDetail'],
] as const

for (const [who, edition, list, button, record] of reviews) {
  test(`${record}: opening the record during a review keeps the opinion that was entered`, async ({ app }) => {
    await app.signIn(who, edition, list, { planStatus: '1' })
    await app.screen.getByRole('button', { name: button, exact: true }).first().click()
    await app.screen.getByRole('radio', { name: /不通过|驳回/ }).click()
    await app.screen.getByRole('textbox').fill('与台账不符')
    await app.tap(/查看/)
    await app.waitForScreen(record)
    await app.tap('返回')
    await expect(app.screen.getByRole('textbox')).toHaveValue('与台账不符')
  })
}

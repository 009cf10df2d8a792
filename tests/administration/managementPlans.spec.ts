import { expect, test } from '../app'

test('a county refuses a management plan with a reason, which the enterprise can read', async ({ phone, server }) => {
  const county = await phone('county', 'belmar', 'ManagePlanQuery')
  const waiting = county.card('已提交，待审核').first().filter({ hasText: '甲城精密机械有限公司' })
  await waiting.getByRole('button', { name: '审核', exact: true }).click()
  await county.tap('保存')
  await county.answer('请选择审核结果！')
  await county.screen.getByRole('radio', { name: '不通过' }).click()
  await county.tap('保存')
  await county.answer('请输入审核意见！')
  expect(server.requests('/tBasManageApproval/saveApprovals')).toHaveLength(0)
  await county.screen.getByLabel('审核意见').fill('废油储罐的能力与计划不符')
  await county.tap('保存')
  await expect(county.page.getByText('审核成功')).toBeVisible()
  await county.waitForScreen('ManagePlanQuery')
  await expect(county.screen.getByRole('button', { name: '审核', exact: true })).toHaveCount(1)

  const producer = await phone('producer', 'belmar', 'productwaste')
  await producer.tap('管理计划查询')
  await producer.card('审核不通过').first().getByRole('button', { name: /审核记录/ }).click()
  await expect(producer.screen).toContainText('废油储罐的能力与计划不符')
  await producer.tap('返回')
  await producer.tap('返回')
  await producer.waitForScreen('productwaste')
})

test('only a county in belmar can audit management plans, and only those that wait for it', async ({ phone }) => {
  for (const [who, edition, audits] of [['county', 'belmar', 2], ['city', 'belmar', 0], ['county', 'falden', 0]] as const) {
    const app = await phone(who, edition, 'ManagePlanQuery')
    await expect(app.screen.locator('.card').first()).toBeVisible()
    await expect(app.screen.getByRole('button', { name: '审核', exact: true })).toHaveCount(audits)
  }
})

test('a search needs a name; the whole list returns when the name is cleared or the list is reopened', async ({ phone, server }) => {
  const app = await phone('province', 'morvek', 'ManagePlanQuery')
  await app.screen.getByText('查询', { exact: true }).click()
  await app.answer('请输入企业名称')
  expect(server.requests('/tManageEnterprise/query/1/5')).toHaveLength(1)
  const search = async () => {
    await app.screen.getByPlaceholder('企业名称').fill('彩虹')
    await app.screen.getByText('查询', { exact: true }).click()
    await expect(app.screen.locator('.card')).toHaveCount(3)
  }
  await search()
  await expect(app.screen).toContainText('已备案')
  await app.screen.locator('.van-field__clear').tap()
  await expect(app.card('甲城精密机械有限公司').first()).toBeVisible()
  await search()
  await app.screen.getByPlaceholder('企业名称').fill('')
  await app.screen.getByText('查询', { exact: true }).click()
  await expect(app.card('甲城精密机械有限公司').first()).toBeVisible()
  await search()
  await app.tap('返回')
  await app.open('ManagePlanQuery')
  await expect(app.card('甲城精密机械有限公司').first()).toBeVisible()
})

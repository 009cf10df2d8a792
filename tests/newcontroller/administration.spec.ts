import { expect, signInToFirstGeneration, test } from '../unloaded'

test('a province approves a collection point\'s filing, rejects another one with a reason, and approves a change', async ({ app, server }) => {
  test.slow()
  await signInToFirstGeneration(app, 'province', 'belmar', 'administration')
  const cards = app.screen.locator('.card')
  const save = '/administration/updateGatherApproveStatus'
  await app.tap('审批')
  await app.tap(/备案审批/)
  await expect(app.screen).toContainText('共7条待审批')
  await cards.filter({ hasText: '东湖绿源' }).click()
  await expect(app.screen).toContainText('绿源新村店')
  server.replyOnce(save, { code: 500, message: '' })
  await app.tap('同意')
  await app.answer('您确定审批吗？')
  await app.answer('操作失败')
  await app.tap('同意')
  await app.answer('您确定审批吗？')
  await app.answer('审批成功')
  await expect(app.screen).toContainText('共6条待审批')

  await cards.filter({ hasText: '东湖恒通' }).click()
  await app.tap('驳回')
  await app.answer('是否填写驳回原因？', '去填写')
  await app.screen.getByRole('textbox', { name: '驳回原因' }).fill('地址不符')
  await app.tap('确定')
  await app.answer('审批成功')
  await expect(app.screen).toContainText('共5条待审批')
  expect(server.requests(save).map(({ status, rejectReason }) => [status, rejectReason])).toEqual([[0, ''], [0, ''], [1, '地址不符']])

  await app.tap('返回')
  await app.tap('验证码下发')
  await expect(cards.first()).toContainText('东湖绿源')
  await app.tap('返回')
  await app.tap(/修改审批/)
  await cards.filter({ hasText: '甲城电池集中转运点' }).click()
  await app.tap('同意')
  await app.answer('您确定审批吗？')
  await app.answer('审批成功')
  expect(server.requests('/administration/updateGatherModifyApproveStatus')[0]).not.toHaveProperty('rejectReason')
  await expect(app.screen).toContainText('共5条待审批')
})

test('an authority looks up the enterprises and transfer filings of its area', async ({ app, server }) => {
  test.slow()
  await signInToFirstGeneration(app, 'city', 'belmar', 'administration')
  const cards = app.screen.locator('.card')
  const kinds = [
    ['产废单位', '甲城精密机械有限公司', '危险废物种类'],
    ['运输单位', '丙运危险品运输有限公司', '押运员'],
    ['经营单位', '甲城蓄电池综合利用有限公司', '许可证编号'],
  ]
  server.replyOnce('/administration/checkEnterpriseCount', { status: 503 })
  await app.tap('企业信息')
  await expect(app.screen).toContainText(/本辖区共\d+家企业/)
  for (const [kind, name, fact] of kinds) {
    await app.screen.getByRole('button', { name: /查询条件/ }).click()
    await app.choose('企业类型', kind)
    await app.tap('查询')
    await cards.filter({ hasText: name }).click()
    await expect(app.screen).toContainText(fact)
    await app.tap('返回')
  }
  await app.tap('返回')
  await app.tap('转移备案')
  await app.screen.getByPlaceholder('产废单位').fill('精密')
  await app.screen.getByText('搜索').click()
  await cards.first().click()
  await expect(app.screen).toContainText('工业一路18号')
  await app.tap('返回')
  await app.tap('返回')
  await app.tap('数据图表')
  await expect(app.screen.getByRole('img', { name: '已办结 44' })).toBeVisible()
})

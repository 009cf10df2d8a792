import { expect, signInToFirstGeneration, test } from '../unloaded'

test('a collection point is told all problems of its battery manifest, and files it once they are fixed', async ({ app, server }) => {
  await signInToFirstGeneration(app, 'transfer', 'belmar')
  await app.waitForScreen('gatherUnitFristPage')
  const cards = app.screen.locator('.card')
  await app.tap('填领联单')
  await app.waitForScreen('gatherReportList')
  await cards.click()
  await app.waitForScreen('gatherFillInReport')
  await cards.first().getByRole('button', { name: '填领联单' }).click()
  await app.waitForScreen('gatherReportInformationPage')

  await app.screen.getByLabel('移出量').fill('1000.1234')
  await app.tap('提交')
  await app.answer('您确定要提交本页内容吗？', '提交')
  for (const problem of ['请选择电池品牌', '请选择运输单位', '移出量应少于当前剩余转移量', '移出量限制三位小数', '请填写转移日期'])
    await app.answer(problem)
  // The last message moves the focus to its field.
  await expect(app.screen.locator('.van-field').filter({ hasText: '转移日期' })).toBeFocused()
  expect(server.requests('/transport/submission')).toHaveLength(0)

  await app.screen.getByRole('textbox', { name: '转移日期' }).click()
  await app.screen.getByRole('button', { name: '确定', exact: true }).click()
  await app.screen.getByLabel('移出量').fill('1.125')
  await app.choose('运输单位', '丙运危险品运输有限公司')
  await app.screen.getByLabel('电池品牌').fill('风帆')
  await app.tap('提交')
  await app.answer('您确定要提交本页内容吗？', '提交')
  await app.waitForScreen('gatherStatisticsReportList')
  await app.answer('联单提交成功')

  const midnight = new Date().setHours(0, 0, 0, 0)
  expect(server.requests('/transport/submission')).toMatchObject([{ ygycl: '1.125', zyrq: midnight - 28_800_000, batteriesBrand: '风帆', centerid: 'E5002', enterid: 'E3001' }])
  await expect(cards.first()).toContainText('1.125吨')
  await app.screen.getByRole('tab', { name: '已办结', exact: true }).click()
  await expect(cards).toContainText('4.2吨')
  expect(server.requests('/transport/getGatherPaperfoTongJiInfo').at(-1)).toMatchObject({ shzt: '6' })
})

import { expect, test } from '../app'

const list = '/tBasNationalStandardized/1/10'

test('a province pushes enterprises to its cities and finds them ticked the next time', async ({ phone, server }) => {
  const app = await phone('inspector1', 'R37', 'specificationIndex')
  await app.tap(/任务推送/)
  const card = (name: string) => app.screen.getByRole('checkbox', { name })
  await expect(card('甲城电镀中心有限公司')).toBeChecked()
  await expect(app.screen.getByText('已选2项')).toBeVisible()
  await card('甲城电镀中心有限公司').click()
  await card('甲城精密机械有限公司').click()
  await app.screen.locator('main').evaluate(main => main.scrollTo(0, main.scrollHeight))
  await expect(card('北屿船舶修造有限公司')).toBeVisible()
  await expect(card('甲城电镀中心有限公司')).not.toBeChecked()
  await app.tap('推送下级')
  await expect(app.page.getByText('推送成功')).toBeVisible()
  const [{ pushList }] = server.requests('/tStandardizedMissionPush/savePush')
  expect(pushList).toHaveLength(2)
  expect(pushList[0]).toMatchObject({ enterId: 'E1001', pushFlag: '1', hylb4Name: '机械零部件加工' })

  await card('北屿船舶修造有限公司').click()
  await app.tap('查询条件')
  await app.tap('确定')
  await expect(app.screen.getByText('已选3项')).toBeVisible()
  await expect(card('甲城精密机械有限公司')).toBeChecked()

  const city = await phone('inspector2', 'R37', 'taskPushIndex')
  await expect(city.screen.getByRole('checkbox', { name: '甲城精密机械有限公司' })).toBeChecked()
  const county = await phone('inspector3', 'R37', 'taskPushIndex')
  await expect(county.screen.getByRole('checkbox', { name: '甲城精密机械有限公司' })).toBeChecked()
  await expect(county.screen.getByRole('button', { name: '推送下级' })).toHaveCount(0)
})

test('a search for enterprises applies the confirmed filter and the narrowest chosen industry class', async ({ phone, server }) => {
  const app = await phone('inspector1', 'R37', 'taskPushIndex')
  const choose = async (level: string | RegExp, industry: RegExp) => {
    await app.tap(level)
    await app.screen.getByRole('option', { name: industry }).click()
    await app.tap('确定')
  }
  await choose('全部所属行业', /制造业/)
  await choose('行业二级分类', /通用设备制造业/)
  await expect(app.screen.getByText('甲城精密机械有限公司')).toBeVisible()
  await app.tap('查询条件')
  await app.screen.getByRole('radiogroup', { name: '是否存在整改问题' }).getByRole('radio', { name: '不存在' }).click()
  await app.tap('确定')
  await expect(app.screen.getByText('没有符合条件的企业')).toBeVisible()
  await app.tap('推送下级')
  await expect(app.page.getByText('请至少选择一条数据')).toBeVisible()
  // A filter that is left without "确定" isn't applied.
  await app.tap('查询条件')
  await app.screen.getByRole('radio', { name: '经营单位' }).click()
  await app.page.goBack()
  await choose('C 制造业', /采矿业/)
  await expect.poll(() => server.requests(list)).toEqual([
    { dwmc: '', areaCode: '660000' },
    { dwmc: '', areaCode: '660000', hylb: 'C' },
    { dwmc: '', areaCode: '660000', hylb: 'C34' },
    { dwmc: '', areaCode: '660000', hylb: 'C34', ifHave: 1 },
    { dwmc: '', areaCode: '660000', hylb: 'B', ifHave: 1 },
  ])
})

test('all ticked enterprises are pushed, even if the app was in the background meanwhile', async ({ phone, server }) => {
  for (const page of Array.from({ length: 11 }).keys()) {
    const result = Array.from({ length: 10 }, (_, row) => ({ enterId: `Q${page}${row}`, dwmc: `企业${page}${row}` }))
    server.replyOnce(`/tBasNationalStandardized/${page + 1}/10`, { code: 200, data: { recordCount: 110, result } })
  }
  const app = await phone('inspector1', 'R37', 'taskPushIndex')
  const cards = app.screen.locator('main').getByRole('checkbox')
  while (await cards.count() < 110)
    await cards.last().scrollIntoViewIfNeeded()
  await app.screen.getByRole('checkbox', { name: /全选/ }).click()
  await cards.first().scrollIntoViewIfNeeded()
  await app.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await app.waitForSentRequests()
  await app.tap('推送下级')
  await expect.poll(() => server.requests('/tStandardizedMissionPush/savePush')[0]?.pushList.length).toBe(110)
})

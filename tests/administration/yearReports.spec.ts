import { expect, test } from '../app'

const operator = '乙港环保处置有限公司'

test('in belmar, county, city and province approve an operator\'s report one after the other', async ({ phone, server }) => {
  for (const [who, status] of [['county2', '县级通过'], ['city2', '市级通过'], ['province', '省级通过']]) {
    const app = await phone(who, 'belmar', 'tBasYearReport')
    await app.card('经营年报').first().click()
    await app.card(operator).first().getByRole('button', { name: '审核' }).click()
    await app.screen.getByRole('radio', { name: '通过', exact: true }).click()
    await app.tap('保存')
    await app.waitForScreen('tBasYearCerReport')
    await expect(app.card(operator).first()).toContainText(status)
    await expect(app.card(operator).first().getByRole('button', { name: '审核' })).toHaveCount(0)
  }
  expect(server.requests('/tBasCerNewbasereportAudit/save').map(({ auditStatus, auditResult }: any) => [auditStatus, auditResult])).toEqual([[2, '1'], [4, '1'], [6, '1']])
})

test('in ostrel, the audit form is on the history\'s tab, and is gone for good once the audit is saved', async ({ phone }) => {
  for (const [who, result, status, opinion] of [['county2', '通过', '县级通过', ''], ['city2', '不通过', '市级不通过', '贮存量与台账不符']]) {
    const app = await phone(who, 'ostrel', 'tBasYearCerReport')
    await app.card(operator).first().getByRole('button', { name: '查看年报' }).click()
    await app.screen.getByRole('tab', { name: '年报审批' }).click()
    await app.tap('保存')
    await app.answer('请选择审核结果！')
    await app.screen.getByRole('radio', { name: result, exact: true }).click()
    await app.screen.getByLabel('审核意见').fill(opinion)
    await app.tap('保存')
    await app.answer('审核成功!')
    await expect(app.card('审核记录').first()).toContainText(status)
    await expect(app.card('审核记录').first()).toContainText(opinion)
    await app.screen.getByRole('tab', { name: '基本情况' }).click()
    await app.screen.getByRole('tab', { name: '年报审批' }).click()
    await expect(app.card('审核记录').first()).toContainText(status)
    await expect(app.screen.getByRole('radio')).toHaveCount(0)
  }
  const province = await phone('province', 'ostrel', 'tBasYearCerReport')
  await expect(province.card(operator).first()).toContainText('市级不通过')
})

test('a second audit of the same report is refused, and its form keeps what was entered', async ({ phone }) => {
  const [first, second] = await Promise.all([phone('county2', 'belmar', 'tBasYearCerReport'), phone('county2', 'belmar', 'tBasYearCerReport')])
  for (const app of [first, second]) {
    await app.card(operator).first().getByRole('button', { name: '审核' }).click()
    await app.screen.getByRole('radio', { name: '不通过' }).click()
    await app.tap('保存')
    await app.answer('请输入审核意见！')
    await app.screen.getByLabel('审核意见').fill('缺少次生废物')
  }
  await first.tap('保存')
  await first.waitForScreen('tBasYearCerReport')
  await second.tap('保存')
  await second.answer('已审核')
  await expect(second.screen.getByLabel('审核意见')).toHaveValue('缺少次生废物')
})

test('a report that is opened from its audit shows no second audit form', async ({ app }) => {
  await app.signIn('county2', 'belmar', 'tBasYearCerReport')
  await app.card(operator).first().getByRole('button', { name: '审核' }).click()
  await app.tap(/查看/)
  await app.screen.getByRole('tab', { name: '年报审批' }).click()
  await expect(app.card('审核记录')).toContainText('暂无记录')
  await expect(app.screen.getByRole('radio')).toHaveCount(0)
})

test('in belmar, a county refuses a producer\'s report, and the reason appears in the history', async ({ phone }) => {
  const county = await phone('county', 'belmar', 'tBasYearHgenReport')
  await county.card('东湖顺达').first().getByRole('button', { name: '审核' }).click()
  await county.screen.getByRole('radio', { name: '审核不通过' }).click()
  await county.screen.getByLabel('审核意见').fill('废机油产生量有误')
  await county.tap('保存')
  await county.waitForScreen('tBasYearHgenReport')
  await expect(county.card('东湖顺达').first()).toContainText('县级不通过')
  await county.card('东湖顺达').first().getByRole('button', { name: '查看' }).click()
  await expect(county.card('危废信息').first()).toContainText('废机油')
  await county.screen.getByRole('tab', { name: '审批信息' }).click()
  await expect(county.card('审核记录').first()).toContainText('废机油产生量有误')
})

test('a county can audit an industrial report on a tab that was opened before the report had loaded', async ({ phone, server }) => {
  const county = await phone('county', 'dunmar', 'industryReport')
  const year = new Date().getFullYear() - 1
  const sendReply = server.holdReply(`/tBasIndustryAreportBase/getReport/GF${year}E1001`)
  await county.card('甲城精密').first().getByRole('button', { name: '详细信息' }).click()
  await county.screen.getByRole('tab', { name: '审批信息' }).click()
  sendReply()
  await county.screen.getByRole('radio', { name: '通过', exact: true }).click()
  await county.tap('保存')
  await county.answer('审核成功!')
  await expect(county.card('审核记录').first()).toContainText('县级通过')
  await expect(county.screen.getByRole('radio')).toHaveCount(0)
})

test('a report that failed to load can be loaded again', async ({ phone, server }) => {
  const county = await phone('county', 'dunmar', 'industryReport')
  server.replyOnce(`/tBasIndustryAreportBase/getReport/GF${new Date().getFullYear() - 1}E1001`, { status: 503 })
  await county.card('甲城精密').first().getByRole('button', { name: '详细信息' }).click()
  await county.tap('加载失败，点击重试')
  await expect(county.card('基本信息').first()).toContainText('甲城精密')
  await expect(county.screen.getByText('加载失败')).toHaveCount(0)
})

test('last year\'s reports are counted, and their list keeps that year when its filter is cleared', async ({ phone, server }) => {
  const province = await phone('province', 'R37', 'tBasYearReport')
  const industry = province.card('一般工业年报').first()
  await expect(industry).toContainText(`${new Date().getFullYear() - 1}年度`)
  await expect(industry).toContainText('8家')
  await industry.click()
  await province.screen.getByText('查询条件').click()
  await province.choose('申报状态', '县级不通过')
  await province.tap('查询')
  await expect(province.screen.locator('.card')).toHaveCount(1)
  await expect(province.screen).toContainText('甲城食品包装有限公司')
  const list = '/tBasIndustryAreportBase/audioList/1/5'
  expect(server.requests(list).at(-1)).toMatchObject({ status: '3', areaCode: '660000', userLevel: '1' })
  // Clearing the filter keeps the year that the list was opened with.
  await province.tap('清除条件')
  await expect.poll(() => server.requests(list).length).toBe(3)
  expect(server.requests(list).at(-1)).toMatchObject({ status: '', years: String(new Date().getFullYear() - 1) })
})

test('a county directly under the province can approve a report that the province has refused', async ({ phone, server }) => {
  const app = await phone('direct', 'belmar', 'tBasYearCerReport')
  await app.card('省级不通过').first().getByRole('button', { name: '审核' }).click()
  await app.screen.getByRole('radio', { name: '通过', exact: true }).click()
  await app.tap('保存')
  await expect(app.card('北屿工业').first()).toContainText('省直管县通过')
  expect(server.requests('/tBasCerNewbasereportAudit/save')).toMatchObject([{ auditStatus: 9 }])
  await app.card('北屿工业').first().getByRole('button', { name: '查看' }).click()
  await app.screen.getByRole('tab', { name: '年报审批' }).click()
  await expect(app.card('审核记录').first()).toContainText('省直管县通过')
})

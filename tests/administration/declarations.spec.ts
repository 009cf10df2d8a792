import dayjs from 'dayjs'
import { operatorReports } from '../../server/routes/reports/operatorReports'
import { ownLines, receivedLines } from '../../server/routes/reports/operatorTables'
import { canReject, isAuditTime, totalsOf } from '../../src/mobile/administration/tBasYearReport/bussReport/reports'
import { headingOf, periodOf } from '../../src/mobile/administration/tBasYearReport/periods'
import { expect, test } from '../app'

const operator = '乙港环保处置有限公司'

test('in morvek, the county and then the province approve an operator\'s report of this year', async ({ phone, server }) => {
  for (const [who, status] of [['county2', '县级通过，待审核'], ['province', '市级通过']]) {
    const app = await phone(who, 'morvek', 'bussReportSel')
    await app.tap('经营年报')
    await expect(app.card(operator).first()).toContainText('已提交，待审核')
    await expect(app.screen.getByRole('button', { name: '审核' })).toHaveCount(isAuditTime({ applyFlag: '1', year: String(dayjs().year() - 1) }) ? 1 : 0)
    await app.screen.getByText('查询条件').click()
    await app.screen.getByLabel('年份').fill(String(dayjs().year()))
    await app.tap('查询')
    await app.card(operator).first().getByRole('button', { name: '审核' }).click()
    await app.screen.getByRole('radio', { name: '通过', exact: true }).click()
    await app.tap('保存')
    await expect(app.page.getByText('保存成功')).toBeVisible()
    await expect(app.card(operator).first()).toContainText(status)
    await app.card(operator).first().getByRole('button', { name: '查看' }).click()
    await app.screen.getByRole('tab', { name: '审核明细' }).click()
    await expect(app.screen).toContainText(status)
  }
  expect(server.requests('/tBasCerNewbasereportAudit/save').map(({ auditStatus }: any) => auditStatus)).toEqual([4, 6])
})

test('a producer\'s request to change a declaration is refused, and the declaration shows the refusal', async ({ phone, server }) => {
  const app = await phone('province', 'morvek', 'wasteReportAudit')
  await app.card('甲城精密').first().getByRole('button', { name: '确认申请' }).click()
  await expect(app.screen).toContainText('废物产生量填报有误')
  await app.tap('保存')
  await app.answer('请选择审查意见')
  await app.screen.getByRole('radio', { name: '驳回' }).click()
  await app.screen.getByLabel('驳回原因').fill('与台账一致，无需变更')
  await app.tap('保存')
  await expect(app.card('甲城精密').first()).toContainText('不同意变更')
  expect(server.requests('/basAreportAudio/applyChangeAudit').at(-1)).toEqual({ auditStatus: '2', auditRemark: '与台账一致，无需变更', reportMainId: 'SB2022E1001' })

  await app.card('甲城精密').first().getByRole('button', { name: '查看' }).click()
  await app.screen.getByRole('tab', { name: '审批信息' }).click()
  await expect(app.screen).toContainText('不同意修改')
})

test('fields that are hidden again neither filter the list nor are sent with a decision', async ({ phone, server }) => {
  const app = await phone('province', 'morvek', 'wasteReportAudit')
  await app.tap(/查询条件/)
  await app.choose('申报类型', '月报')
  await app.choose('月度', '5月')
  await app.choose('申报类型', '年报')
  await app.tap('查询')
  await app.card('甲城精密').first().getByRole('button', { name: '确认申请' }).click()
  await app.screen.getByRole('radio', { name: '驳回' }).click()
  await app.screen.getByLabel('驳回原因').fill('与台账一致')
  await app.screen.getByRole('radio', { name: '同意' }).click()
  await app.tap('保存')
  await expect(app.card('甲城精密').first()).toContainText('同意变更')
  expect(server.requests('/basAreportAudio/applyChangeAudit')).toMatchObject([{ auditStatus: '1', auditRemark: '' }])
})

test('a monthly report shows the figures calculated from the ledger, and leaves the list when it is rejected', async ({ phone }) => {
  const app = await phone('province', 'morvek', 'monthReportManage')
  await app.card(operator).first().getByRole('button', { name: '查看' }).click()
  await app.card('危废信息').first().click()
  await app.waitForScreen('monthReportWaste')
  await expect(app.card('危废信息').first()).toContainText(/自动计算：\d/)
  await app.tap('返回')
  await app.waitForScreen('monthReportDetail')
  await app.tap('返回')
  await app.waitForScreen('monthReportManage')
  const count = await app.screen.locator('.card').count()
  await app.card(operator).first().getByRole('button', { name: '退回' }).click()
  await app.answer(`确定退回${operator}`, '退回')
  await expect(app.page.getByText('退回成功')).toBeVisible()
  await expect(app.screen.locator('.card')).toHaveCount(count - 1)
})

test('reports and declarations have the right periods, headings, decision deadlines and totals', () => {
  expect([['1', ''], ['2', '5'], ['3', '3']].map(([declarationType, declarationSubtype]) => ({ year: '2022', declarationType, declarationSubtype }))
    .map(period => [periodOf(period), headingOf(period)]))
    .toEqual([['2022年', '2022年填报信息'], ['2022年5月', '2022年5月填报信息'], ['2022年3季度', '2022年第3季度填报信息']])

  const report = { applyFlag: '1', year: '2023' }
  expect(['2024-03-31', '2024-04-01', '2023-12-31'].map(day => isAuditTime(report, dayjs(day)))).toEqual([true, false, true])
  expect(isAuditTime({ ...report, applyFlag: '0' }, dayjs('2024-03-31'))).toBe(false)

  const today = dayjs('2024-05-10')
  expect([['5', '1'], ['4', '1'], ['5', '0']].map(([month, status]) => canReject({ year: '2023', month, status }, today))).toEqual([true, false, false])

  expect(totalsOf([{ num: '1.1', numAuto: '1' }, { num: '2.2' }, { num: '745', unit: '2' }])).toMatchObject({ jszl: 3.3, zdjszl: 1, ljzcl: 0 })
})

test('a waste that is counted in barrels or litres is shown that way on every report screen', async ({ phone, server }) => {
  const db = server.db('morvek')
  const report = operatorReports(db).find(({ unitname }) => unitname === operator)!
  const receivedLine = receivedLines(db, report).find(({ wastename }) => wastename === '废油漆桶')
  const ownLine = ownLines(db, report).find(({ line }) => line.wastename === '废包装桶')?.line
  const app = await phone('province', 'morvek')
  for (const [screen, params] of [
    ['bussReportFirst', { waste: receivedLine }],
    ['bussReportSecond', { waste: ownLine }],
    ['tBasYearCerBaseThreeReport', { Breport: ownLine }],
    ['wasteReportInfo', { fwxx: { pkId: 'SB2022E1001-5', unit: '2' } }],
  ] as const) {
    await app.open(screen, params)
    await expect(app.screen).toContainText(/[\d（(]桶/)
    await expect(app.screen).not.toContainText(/[\d（(]吨(?!\/立方米)/)
  }
  for (const [screen, name, measureunit, unit] of [['bussReportSecond', 'waste', 'L', '升'], ['tBasYearCerBaseThreeReport', 'Breport', 'L', '升'], ['tBasYearCerBaseThreeReport', 'Breport', '', '桶']]) {
    await app.open(screen, { [name]: { ...ownLine, measureunit } })
    await expect(app.screen).toContainText(new RegExp(`产生量[\\d.]+(计量单位)?${unit}`))
  }
})

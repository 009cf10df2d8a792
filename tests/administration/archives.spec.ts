import { pairsOf } from '../../src/mobile/administration/recordBooks/remark'
import { expect, test } from '../app'

test('the archive can be searched by type and credit code, within the user\'s own area', async ({ phone, server }) => {
  const app = await phone('county', 'falden', 'enterSelectarchives')
  await expect(app.card('甲城精密机械有限公司').first()).toContainText('青岚省 / 甲城市 / 东湖区')
  await app.screen.getByText('查询条件').click()
  await app.choose('企业类型', '医废企业')
  await app.screen.getByLabel('社会信用代码').fill('MA664001X')
  await app.tap('查询')
  await expect(app.screen.locator('.card')).toHaveCount(1)
  await expect(app.card('甲城市人民医院').first()).toBeVisible()
  await expect(app.screen.getByRole('button', { name: '管理类别变更' })).toHaveCount(0)
  expect(server.requests('/tEntEnterprise/1/5').at(-1)).toMatchObject({ areaCode: '660101', dwszsf: '660000', dwszcs: '660100', dwszqx: '660101', sfyfcsy: '1', sfwfcsy: '', gllb: '' })
})

test('one tap clears the whole search, including the area', async ({ phone, server }) => {
  const app = await phone('province', 'falden', 'enterSelectarchives')
  await app.screen.getByText('查询条件').click()
  await app.screen.getByLabel('单位名称').fill('环保')
  await app.screen.getByRole('textbox', { name: '行政区划' }).click()
  await app.tap('甲城市')
  await app.tap('确定')
  await app.tap('查询')
  await expect(app.screen.getByText('没有符合条件的企业')).toBeVisible()
  await app.tap('清除条件')
  await expect(app.card('甲城精密机械有限公司').first()).toBeVisible()
  await expect(app.screen.getByRole('button', { name: '清除条件' })).toHaveCount(0)
  expect(server.requests('/tEntEnterprise/1/5').at(-1)).toMatchObject({ dwmc: '', dwszcs: '' })
})

test('if the archive is opened with a search, its fields are filled in, including the area', async ({ phone, server }) => {
  const app = await phone('province', 'morvek')
  await app.open('enterSelectarchives', { query: { dwszsf: '660000', dwszcs: '660200', sfwfjy: '1', gllb: '0' } })
  await expect(app.screen.getByText('查询条件：')).toContainText('乙港市、经营企业、重点监管')
  await app.tap('查询')
  await expect(app.card('乙港环保处置有限公司').first()).toBeVisible()
  expect(server.requests('/tEntEnterprise/1/5').at(-1)).toMatchObject({ dwszcs: '660200', dwszqx: '', sfwfjy: '1', gllb: '0' })
})

test('the current category is preselected, also if the server sends a number, and can\'t be saved unchanged', async ({ app }) => {
  await app.signIn('province', 'morvek', 'updateGllb', { enterInfo: { qybh: 'E1001', dwmc: '甲城精密机械有限公司', gllb: 1 } })
  await expect(app.screen.getByRole('radio', { name: '简化管理' })).toBeChecked()
  await app.tap('保存')
  await app.answer('请先变更企业管理类别后再保存！')
})

test('the province can change an enterprise\'s category with a reason; a city can\'t', async ({ phone, server }) => {
  const app = await phone('province', 'morvek', 'enterSelectarchives')
  await expect(app.card('甲城精密机械有限公司').first()).toContainText('重点监管')
  await app.card('甲城精密机械有限公司').first().getByRole('button', { name: '管理类别变更' }).click()
  await app.tap('保存')
  await app.answer('请先变更企业管理类别后再保存！')
  await app.screen.getByRole('radio', { name: '简化管理' }).click()
  await app.tap('保存')
  await app.answer('请输入变更原因！')
  expect(server.requests('/tBasManageTypeRecord/save')).toHaveLength(0)
  await app.screen.getByLabel('变更原因').fill('产废量减少')
  await app.tap('保存')
  await app.waitForScreen('enterSelectarchives')
  await expect(app.card('甲城精密机械有限公司').first()).toContainText('简化管理')
  expect(server.requests('/tBasManageTypeRecord/save')).toEqual([{ changeReason: '产废量减少', manageType: '1', enterId: 'E1001' }])

  const city = await phone('city', 'morvek', 'enterSelectarchives')
  await expect(city.screen.getByRole('button', { name: '管理类别变更' }).first()).toBeDisabled()
})

test('the record book shows what an operator treated, after a name and a period are entered', async ({ phone, server }) => {
  const app = await phone('province', 'morvek', 'businessDisposalRecord')
  const chooseDate = async (field: string, year?: string) => {
    await app.screen.getByRole('textbox', { name: field }).click()
    if (year)
      await app.screen.getByRole('dialog').getByText(year).click()
    await app.tap('确定')
  }
  await app.tap('查询')
  await app.answer('请输入经营企业')
  await app.screen.getByLabel('经营企业').fill('乙港环保')
  await chooseDate('开始日期', `${new Date().getFullYear() - 1}年`)
  await app.tap('查询')
  await app.answer('请选择结束日期')
  expect(server.requests('/bussUseDisposalAccount/page1/1/5')).toHaveLength(0)
  await chooseDate('结束日期')
  await app.tap('查询')
  await app.card('乙港环保处置有限公司').first().click()
  await expect(app.screen.getByRole('dialog')).toContainText(/利用处置时间\d{4}-\d\d-\d\d \d\d:\d\d:\d\d/)
})

test('a value in a remark keeps its own ":"', () => {
  expect(pairsOf('时间:08:30,处置量:2吨,备注')).toEqual([['时间', '08:30'], ['处置量', '2吨'], ['备注', '']])
})

for (const [edition, label] of [['morvek', '备案通过时间'], ['dunmar', '备案时间']] as const) {
  test(`${edition}: a search by name shows when an enterprise's management plan was filed`, async ({ phone }) => {
    const app = await phone('province', edition, 'managePlanRecord')
    const search = app.screen.getByText('查询', { exact: true })
    await search.click()
    await app.answer('请输入企业名称')
    await app.screen.getByPlaceholder('请输入企业名称').fill('精密')
    await search.click()
    await expect(app.card('甲城精密机械有限公司').first()).toContainText(new RegExp(`${label}\\d{4}-\\d\\d-\\d\\d`))
  })
}

test('an enterprise\'s plan, permit and declaration open from the archive, which keeps its search on return', async ({ phone }) => {
  const app = await phone('province2', 'belmar', 'enterSelectarchives')
  await app.screen.getByText('查询条件').click()
  await app.screen.getByLabel('单位名称').fill('丁山资源')
  await app.tap('查询')
  await app.card('丁山资源利用有限公司').first().getByRole('button', { name: '查看' }).click()
  await expect(app.screen).toContainText('企业类型危废产生源 危废经营')
  const parts: [tab: string, text: string | RegExp][] = [
    ['管理 计划', '审核通过'],
    ['经营 许可证', '9901010035'],
    ['申报 登记', /产生量\d/],
  ]
  for (const [tab, text] of parts) {
    await app.screen.getByRole('tab', { name: tab }).click()
    await expect(app.screen).toContainText(text)
  }
  await app.tap('返回')
  await expect(app.screen.getByText('查询条件：丁山资源')).toBeVisible()
  await expect(app.screen.locator('.card')).toHaveCount(1)
})

test('a dossier adds up the manifests, and keeps the chosen year when another year\'s data arrives late', async ({ phone, server }) => {
  const app = await phone('province', 'falden')
  const path = '/enterpriseArchives/getWasteOutData'
  const sendReply = server.holdReply(path, { code: 200, data: [{ month: '3', outNum: 77 }] })
  await app.open('enterTranManifest', { qybh: 'E1001' })
  await app.choose('年度', String(new Date().getFullYear() - 2))
  const chart = app.screen.getByRole('img', { name: '没有数据' })
  await expect(chart).toBeVisible()
  await app.receive(path, sendReply)
  await expect(chart).toBeVisible()
  await expect(app.card('联单数').first()).toContainText(/联单数\d+.笔移出量[\d.]+.吨移出量[\d.]+.桶/)
  expect(server.requests(path).map(({ years }) => years)).toEqual([new Date().getFullYear(), new Date().getFullYear() - 2])
})

test('a dossier shows all management plans of an enterprise', async ({ app, server }) => {
  const plans = Array.from({ length: 7 }, (_, index) => ({ id: `P${index}`, years: String(2026 - index) }))
  for (const [page, result] of [[1, plans.slice(0, 5)], [2, plans.slice(5)]] as const)
    server.replyOnce(`/tManageEnterprise/query/${page}/5`, { code: 200, data: { result, recordCount: plans.length } })
  await app.signIn('province', 'falden', 'enterManageTran', { qybh: 'E1001' })
  await expect(app.screen.locator('.card')).toHaveCount(plans.length)
})

test('dossiers, permits and reports say so where the server has no data', async ({ phone, server }) => {
  const app = await phone('province', 'falden')
  const pkId = `SB${new Date().getFullYear() - 1}E1001`
  for (const [screen, params, path, message] of [
    ['enterManageTran', { qybh: 'E1001' }, '/tManageEnterprise/query/1/5', '没有管理计划'],
    ['enterLicense', { qybh: 'E1001' }, '/tCerCerbase/1/5', '没有有效的许可证'],
    ['tBasCerBaseInfo', { cerbase: { id: 'L6602010012' } }, '/tCerCerbaseWaste/wastelist/L6602010012', '废物类别信息 暂无记录'],
    ['tBasYearHgenBaseReport', { pkId }, `/basAreportMain/getbasAreportMain/${pkId}`, '没有申报废物'],
  ] as const) {
    server.replyOnce(path, { code: 200 })
    await app.open(screen, params)
    await expect(app.screen).toContainText(message)
  }
})

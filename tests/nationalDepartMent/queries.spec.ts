import type { App } from '../app'
import { requests } from '../../server/routes/plans/requests'
import { withDestinations } from '../../src/mobile/nationalDepartMent/tBasYearReport/producers'
import { expect, test } from '../app'

const tab = ({ screen }: App, name: string) => screen.getByRole('tab', { name }).click()

test('a permit shows what has loaded, lets the user retry the rest, and leads back to the dossier', async ({ phone, server }) => {
  const app = await phone('national', 'R37', 'enterSelectarchivesNational')
  await app.screen.getByText('查询条件').click()
  await app.screen.getByLabel('单位名称').fill('乙港环保处置')
  await app.tap('查询')
  await app.card('乙港环保处置').first().click()
  await tab(app, '许可证')
  server.replyOnce('/nationalDepartment/getEnterInfo', { status: 503 })
  server.replyOnce('/nationalDepartment/getCerbaseWaste', { code: 500, data: [{ fwdm: '900-249-08', wxtx: 'T,I' }] })
  await app.card('6602010012').first().getByRole('button').click()
  await expect(app.screen).toContainText('核准处置规模56000吨/年。')
  await expect(app.card('废物类别信息').first()).toContainText('900-249-08性质')
  await expect(app.card('废物类别信息').first()).not.toContainText('毒性')
  await app.tap('加载失败，点击重试')
  await expect(app.card('企业基本信息').first()).toContainText('青岚省 / 乙港市 / 临海区')
  await expect(app.screen.getByText('加载失败')).toHaveCount(0)
  await app.tap('返回')
  await app.waitForScreen('enterNationalLicense')
  await expect(app.card('6602010012').first()).toBeVisible()
})

test('a management plan is shown in tabs, and going back returns to the same search results', async ({ phone, server }) => {
  const app = await phone('national', 'R37', 'nationaldepartment')
  await app.tap('管理计划查询')
  await app.screen.getByText('查询条件').click()
  await app.screen.getByLabel('单位名称').fill('甲城电镀中心')
  await app.tap('查询')
  await app.tap('查看管理计划')
  await expect(app.screen).toContainText('管理类别危险废物环境重点监管单位')
  await tab(app, '产生概况')
  await expect(app.card('电镀污泥').first()).toContainText('镀镍生产线')
  await tab(app, '转移情况')
  await expect(app.card('电镀污泥').first()).toContainText('乙港环保处置有限公司')
  await app.tap('返回')
  await app.waitForScreen('ManagePlanNationalQuery')
  await expect(app.screen.locator('.card')).toHaveCount(1)
  expect(server.requests('/nationalDepartment/getManagePlanList/1/5').slice(0, 2)).toEqual([
    { years: '2023', unitName: '', provinceCode: '110000', cs: '', areaCode: '' },
    { years: '2023', unitName: '甲城电镀中心', provinceCode: '', cs: '', areaCode: '' },
  ])
})

test('a search for requests starts with the current month, and always includes the user\'s own province', async ({ app, server, page }) => {
  await page.clock.install({ time: '2027-02-10T09:00:00' })
  await app.signIn('province2', 'R37', 'tranplanNational')
  await app.screen.getByText('查询条件').click()
  await app.choose('商请类型', '移入商请')
  await app.choose('移出省', '宁都市')
  await app.choose('商请类型', '移入商请')
  await app.tap('查询')
  await app.tap('清除条件')
  await expect.poll(() => server.requests('/nationalDepartment/getTranPlanList/1/5')).toEqual([
    expect.objectContaining({ ksrq: '2027-02-01', jsrq: '2027-02-28', sqlx: '1', ycdwszsfmc: '990000', jsdwszsfmc: '' }),
    expect.objectContaining({ sqlx: '2', ycdwszsfmc: '110000', jsdwszsfmc: '990000' }),
    expect.objectContaining({ sqlx: '2', ycdwszsfmc: '', jsdwszsfmc: '990000' }),
  ])
})

test('a request shows its status and its wastes', async ({ app, server }) => {
  const { resPlanNo: zyjhbh } = requests(server.db('R37')).find(({ planStatus }) => planStatus === '7')!
  await app.signIn('national', 'R37', 'nationalTranplanDetail', { sqxx: { zyjhbh, zt: '23' } })
  await expect(app.card('跨省商请信息').first()).toContainText('商请状态商请同意')
  await expect(app.card('危险废物信息').first()).toContainText('废矿物油')
})

const reports: [name: string, list: string, view: string, shown: RegExp[]][] = [
  ['产废年报', 'tBasYearHgenNationalReport', '详细信息', [/单位内部贮存情况/]],
  ['医废年报', 'tBasYearMedicalNationalReport', '详细信息', [/行政区划宁都市 \/ 市辖区/, /感染性废物/]],
  ['经营年报', 'tBasYearCerNationalReport', '查看年报', [/核准利用处置方式/]],
  ['一般工业年报', 'industryNationalReport', '详细信息', [/一般固废信息/]],
]

test('each of the four kinds of yearly reports has a list, and can be opened from it', async ({ phone }) => {
  const app = await phone('national', 'R37', 'tBasYearNationalReport')
  for (const [name, list, view, texts] of reports) {
    await app.card(name).first().click()
    await app.waitForScreen(list)
    await expect(app.screen.locator('.card').first()).not.toContainText(/\d{18}/)
    await app.screen.locator('.card').nth(1).getByRole('button', { name: view }).click()
    for (const text of texts)
      await expect(app.screen).toContainText(text)
    await app.tap('返回')
    await app.waitForScreen(list)
    await app.tap('返回')
  }
})

test('an operator\'s yearly report shows its tables and details, and leads back to the list', async ({ phone }) => {
  const app = await phone('national', 'R37', 'tBasYearCerNationalReport')
  await app.screen.getByRole('button', { name: '查看年报' }).first().click()
  await tab(app, '经营信息')
  await app.screen.getByRole('button', { name: '查看详情' }).first().click()
  await expect(app.card('危险废物利用处置情况').first()).toContainText('设施名称')
  await app.tap('返回')
  await app.waitForScreen('tBasYearCerBase22NationalReport')
  await tab(app, '次生废物')
  await expect(app.card('焚烧飞灰').first()).toBeVisible()
  await app.tap('返回')
  await app.waitForScreen('tBasYearCerNationalReport')
})

test('each waste of a report gets all places where it was stored, and everybody it was handed over to', () => {
  const entry = (nblsbh: string, name: string) => ({ nblsbh, czssmc: name, dwmc: name, czfs: 'D1', sl: '1' })
  const [first, second, handedOver] = [entry('1', '一号库'), entry('1', '二号库'), entry('2', '处置中心')]
  const wastes: any[] = [{ lsbh: '1', dwmc: '回收站' }, { lsbh: 2 }]
  expect(withDestinations(wastes, { bdwcc: [first, second], wdwly: [handedOver] }, ['bdwcc', 'bdwly', 'wdwly'])).toEqual([
    { waste: wastes[0], destinations: [[first, second], [{}], [{ dwmc: '回收站' }]] },
    { waste: wastes[1], destinations: [[{}], [{}], [handedOver]] },
  ])
})

import type { App } from '../../app'
import { plans, planWastes } from '../../../server/routes/plans/plans'
import { requests } from '../../../server/routes/plans/requests'
import { expect, test } from '../../app'

const save = '/tBasTranManifest/saveManifest'

const sectionNamed = (app: App, name: string) => app.screen.locator('section').filter({ has: app.page.getByRole('heading', { name, exact: true }) })

async function choose(app: App, section: string, field: string, option: string) {
  await sectionNamed(app, section).getByLabel(field).click()
  await app.screen.getByRole('option', { name: option }).click()
}

/** From the list of plans to the form, with these wastes of the plan. */
async function chooseWastes(app: App, plan: string, ...wastes: string[]) {
  await app.card(plan).getByRole('button', { name: '联单填领' }).click()
  for (const waste of wastes)
    await app.screen.getByRole('checkbox').filter({ hasText: waste }).click()
  await app.tap('详情填领')
}

async function fillInWaste(app: App, section: string, quantity: string, packages: string) {
  await sectionNamed(app, section).getByLabel('移出量').fill(quantity)
  await choose(app, section, '包装类型', '圆桶')
  await sectionNamed(app, section).getByLabel('包装数量').fill(packages)
}

/** Once the manifest is saved, the user reports it on the national platform's page. */
async function reportToPlatform(app: App) {
  await app.answer('联单提交成功！')
  await app.report()
}

async function fileTwoWastes(app: App) {
  await chooseWastes(app, '1001', '废油漆桶', '废切削液')
  await choose(app, '基本信息', '运输单位', '丙运危险品运输有限公司')
  await fillInWaste(app, '废物信息1', '12', '12')
  await app.tap('提交联单')
  await app.answer('请选填写移出量')
  await expect(sectionNamed(app, '废物信息2')).toBeInViewport({ ratio: 0.9 })
  await fillInWaste(app, '废物信息2', '0.35', '1')
  await app.screen.getByRole('button', { name: '提交联单' }).dblclick()
}

const year = new Date().getFullYear()
const twoWastes = {
  systemSource: 'APP',
  dataSource: '0',
  planno: `JH${year}1001`,
  enterid: 'E1001',
  jenterid: 'E2001',
  yenterid: 'E3001',
  isConduit: '0',
  isGreen: '0',
  wasteList: [
    { wastename: '废油漆桶', planwasteid: 'GW10013', unit: '2', outnum: '12', containertype: '1', packagenumber: '12' },
    { wastename: '废切削液', planwasteid: 'GW10012', unit: '3', outnum: '0.35', containertype: '1', packagenumber: '1' },
  ],
}

test('after a producer files and reports a manifest, the plans open again, and the back key leads home', async ({ app, page, server }) => {
  await app.signIn('producer', 'morvek', 'productwaste')
  await app.tap('联单填领')
  await fileTwoWastes(app)
  await reportToPlatform(app)
  await app.waitForScreen('add')
  expect(server.requests(save)).toMatchObject([twoWastes])
  await page.goBack()
  await app.waitForScreen('productwaste')
})

test('a chosen waste stays chosen when the user returns from the form, and can then be deselected', async ({ app }) => {
  await app.signIn('producer', 'morvek', 'add', { role: 'cfqy' })
  await chooseWastes(app, '1001', '废油漆桶', '废切削液')
  await expect(app.screen.getByRole('heading', { name: /^废物信息/ })).toHaveCount(2)
  await app.tap('返回')
  const paint = app.screen.getByRole('checkbox').filter({ hasText: '废油漆桶' })
  await expect(paint).toBeChecked()
  await paint.click()
  await app.tap('详情填领')
  await expect(app.screen.getByRole('heading', { name: /^废物信息/ })).toHaveCount(1)
})

test('a chosen waste is deselected once the plan has nothing left of it, and can\'t be chosen again', async ({ app, server }) => {
  await app.signIn('producer', 'morvek', 'add', { role: 'cfqy' })
  await chooseWastes(app, '1001', '废活性炭')
  planWastes(server.db('morvek')).find(({ planNo, wasteName }) => planNo === `JH${year}1001` && wasteName === '废活性炭')!.outNum = '0'
  await app.tap('返回')
  const carbon = app.screen.getByRole('checkbox').filter({ hasText: '废活性炭' })
  await expect(carbon).toContainText('已全部填领')
  await carbon.click({ force: true })
  await expect(carbon).not.toBeChecked()
  await app.tap('详情填领')
  await app.answer('请选择要转移出库的废物')
})

test('if the server does the reporting, filing opens the manifest list, and the back key skips the form', async ({ app, page, server }) => {
  await app.signIn('producer', 'R37', 'productwaste')
  await app.tap('联单填领')
  await fileTwoWastes(app)
  await app.answer('联单提交成功！')
  await app.waitForScreen('tranmanifest')
  await expect(app.screen.locator('.card').first()).toContainText('待派遣')
  expect(server.requests(save)).toMatchObject([twoWastes])
  await page.goBack()
  await app.waitForScreen('add')
})

test('a refused manifest keeps all that was typed, and can be sent again', async ({ app, server }) => {
  await app.signIn('operator', 'ostrel', 'add', { role: 'jyqy' })
  await chooseWastes(app, '跨省商请编号', '焚烧飞灰')
  await choose(app, '基本信息', '运输单位', '丙运危险品运输有限公司')
  await fillInWaste(app, '废物信息1', '2.5', '3')
  for (const code of [500, 101]) {
    server.replyOnce(save, { code, message: '该计划正在变更' })
    await app.tap('提交联单')
    await app.answer('该计划正在变更')
  }
  await expect(app.screen.getByLabel('移出量')).toHaveValue('2.5')
  await app.tap('提交联单')
  await app.answer('联单提交成功！')
  const [first, , last] = server.requests(save)
  expect(last).toEqual(first)
  await app.waitForScreen('tranmanifest')
  await expect(app.screen.locator('.card').first()).toContainText('待派遣')
})

test('a battery transfer point files a manifest from its own plans', async ({ app, server }) => {
  await app.signIn('transfer', 'falden', 'add', { query: 'battery' })
  await chooseWastes(app, '5001', '废铅蓄电池（破损）')
  await choose(app, '基本信息', '运输单位', '丙运危险品运输有限公司')
  await fillInWaste(app, '废物信息1', '1.25', '2')
  await app.tap('提交联单')
  await reportToPlatform(app)
  await expect(app.screen.locator('.card')).toHaveCount(1)
  expect(server.requests(save)).toMatchObject([{ dataSource: '2', enterid: 'E5002' }])
})

test('a remote warehouse files manifests under its own name', async ({ app, server }) => {
  await app.signIn('warehouse', 'belmar', 'add', { backUrl: 'warehouse' })
  await expect(app.card('6001')).toContainText('乙港环保处置有限公司 | 乙港异地仓库')
  await chooseWastes(app, '6001', '废矿物油')
  await expect(app.screen.getByText('乙港异地仓库 | 乙港异地仓库')).toBeVisible()
  await choose(app, '基本信息', '运输单位', '丙运危险品运输有限公司')
  await fillInWaste(app, '废物信息1', '3', '3')
  await app.tap('提交联单')
  await reportToPlatform(app)
  await app.waitForScreen('add')
  expect(server.requests(save)).toMatchObject([{ dataSource: '8', warehouseId: 'U6001', warehouseName: '乙港异地仓库', clinkman: '冯海' }])
})

test('a warehouse can\'t file a manifest before its own record has loaded', async ({ app, server }) => {
  const ownRecord = '/tBasCerWarehouse/U6001'
  server.replyOnce(ownRecord, { code: 500, message: '仓库服务异常' })
  server.replyOnce(ownRecord, { code: 200, data: null })
  await app.signIn('warehouse', 'belmar', 'add', { backUrl: 'warehouse' })
  await chooseWastes(app, '6001', '废矿物油')
  await app.answer('仓库服务异常')
  await choose(app, '基本信息', '运输单位', '丙运危险品运输有限公司')
  await fillInWaste(app, '废物信息1', '3', '3')
  await app.tap('提交联单')
  await app.answer('没有找到仓库信息，请稍后重试')
  expect(server.requests(save)).toEqual([])
  await app.tap('提交联单')
  await app.answer('联单提交成功！')
  expect(server.requests(save)).toMatchObject([{ warehouseId: 'U6001', clinkman: '冯海' }])
})

test('a manifest for an operator\'s warehouse names the contact of that warehouse', async ({ app, server }) => {
  await app.signIn('producer2', 'belmar', 'add', { role: 'cfqy' })
  await chooseWastes(app, '1101', '含铬废液')
  await choose(app, '基本信息', '仓库', '西岭收集仓库')
  await choose(app, '基本信息', '运输单位', '丙运危险品运输有限公司')
  await app.tap('提交联单')
  await app.answer('请选择运输方式')
  await choose(app, '基本信息', '运输方式', '管道运输')
  await fillInWaste(app, '废物信息1', '0.5', '1')
  await app.tap('提交联单')
  await reportToPlatform(app)
  expect(server.requests(save)).toMatchObject([{ manageWarehouseId: 'WH2002', jlinkman: '秦川', isConduit: '1', isGreen: '1' }])
})

test('a manifest names the operator\'s own contact if the user decides against a warehouse', async ({ app, server }) => {
  await app.signIn('producer2', 'belmar', 'add', { role: 'cfqy' })
  await chooseWastes(app, '1101', '含铬废液')
  for (const warehouse of ['西岭收集仓库', '请选择'])
    await choose(app, '基本信息', '仓库', warehouse)
  await choose(app, '基本信息', '运输单位', '丙运危险品运输有限公司')
  await choose(app, '基本信息', '运输方式', '管道运输')
  await fillInWaste(app, '废物信息1', '0.5', '1')
  await app.tap('提交联单')
  await app.answer('联单提交成功！')
  const { manageLinkMan, manageLinkManPhone } = plans(server.db('belmar')).find(({ planNo }) => planNo === `JH${year}1101`)!
  expect(server.requests(save)).toMatchObject([{ manageWarehouseId: '', jlinkman: manageLinkMan, jlinkmantel: manageLinkManPhone }])
})

test('all plans and approved requests are listed, even if a page fails to load at first', async ({ app, server }) => {
  const page = (first: number, count: number) => ({
    code: 200,
    data: { recordCount: 7, result: Array.from({ length: count }, (_, index) => ({ planNo: '', resPlanNo: `KS${first + index}`, unitName: '甲', manageUnitName: '乙', surplus: 1 })) },
  })
  server.replyOnce('/tManageTranplan/tranPlan/1/5', { status: 502 })
  server.replyOnce('/tBasManageDiscuss/transProvince/1/5', page(1, 5))
  server.replyOnce('/tBasManageDiscuss/transProvince/2/5', { status: 502 })
  server.replyOnce('/tBasManageDiscuss/transProvince/2/5', page(6, 2))
  await app.signIn('producer', 'morvek', 'add', { role: 'cfqy' })
  const retry = app.screen.getByText('加载失败，点击重试')
  await expect(retry).toBeVisible()
  await expect(app.screen.locator('.card')).toHaveCount(0)
  await retry.click()
  await app.screen.getByText('KS5').scrollIntoViewIfNeeded()
  await retry.click()
  await expect(app.screen.locator('.card h2')).toHaveText([/JH.*1001/, /JH.*1002/, /JH.*1003/, 'KS1', 'KS2', 'KS3', 'KS4', 'KS5', 'KS6', 'KS7'])
})

test('approved requests appear early even among many plans, and a plan used up meanwhile is marked', async ({ app, server }) => {
  const db = server.db('morvek')
  const copies = <T extends object>(row: T, kind: string, count: number) => Array.from({ length: count }, (_, index) => ({ ...row, planNo: `${kind}${index}`, resPlanNo: `${kind}${index}` }))
  plans(db).unshift(...copies(plans(db)[0], 'JH', 120))
  requests(db).unshift(...copies(requests(db).find(({ planStatus, enterId }) => planStatus === '7' && enterId === 'E1001')!, 'KS', 15))
  const waste = { ...planWastes(db)[0], id: 'PW98', pkId: 'GW98', planNo: 'JH98' }
  planWastes(db).push(waste)

  await app.signIn('producer', 'morvek', 'add', { role: 'cfqy' })
  const cards = app.screen.locator('.card')
  await expect(cards.nth(5)).toContainText('KS0')
  const plan = cards.filter({ has: app.page.getByRole('heading', { name: 'JH98', exact: true }) })
  while (!await plan.count())
    await app.screen.locator('main').evaluate(main => main.scrollTo(0, main.scrollHeight))
  await plan.getByRole('button', { name: '联单填领' }).click()
  await app.waitForScreen('wastelist')
  waste.outNum = '0'
  await app.tap('返回')
  await expect(plan).toContainText('已全部填领')
})

import type { newLine } from '../../src/mobile/tranplan/application/application'
import type { RequestedWaste } from '../../src/records/crossProvinceRequest'
import type { TransferPlan } from '../../src/records/plan'
import type { App } from '../app'
import { Buffer } from 'node:buffer'
import { manifests } from '../../server/routes/manifests/manifests'
import { requests } from '../../server/routes/plans/requests'
import { buildRequest, newApplication, problemOf } from '../../src/mobile/tranplan/application/application'
import { problemsOf } from '../../src/mobile/tranplan/review/results'
import { expect, test } from '../app'

const year = new Date().getFullYear()
const plan = `JH${year}1006`

const pdf = (name: string) => ({ name: `${name}.pdf`, mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') })

async function attach(app: App, field: string) {
  await app.screen.getByLabel(field).setInputFiles(pdf(field))
  await expect(app.screen.getByText(`${field}.pdf`)).toBeVisible()
}

const documents = ['《接受人提供的贮存、利用或处置危险废物方式的说明》', '《危险废物接受人的危险废物经营许可证复印件》', '《移出人与接受人签订的委托协议、意向或合同》', '《危险废物移出地的地方性法规规定的其他材料》']

/** From the producer's home to the form, with two wastes of the plan. */
async function apply(producer: App) {
  await producer.tap('商请申请')
  await producer.card(plan).getByRole('button', { name: '商请申请' }).click()
  for (const waste of ['废活性炭', '废切削液'])
    await producer.screen.getByRole('checkbox').filter({ hasText: waste }).click()
  await producer.tap('详情填领')
}

async function fillIn(producer: App) {
  await producer.screen.getByLabel('拟运输起点').fill('甲城市东湖区')
  await producer.screen.getByLabel('拟运输终点').fill('丁山市城南区')
  await producer.screen.getByLabel('途经省份').fill('青岚省、云泽省')
  for (const index of [0, 1]) {
    await producer.screen.getByLabel('拟包装类型').nth(index).click()
    await producer.screen.getByRole('option', { name: '圆桶' }).click()
  }
  await producer.screen.getByLabel('拟转移数量').nth(1).fill('10')
}

async function review(app: App, kind: string, button: string, result: string) {
  await app.open('tranplanFirstPage')
  await app.tap(new RegExp(kind))
  await app.card(plan).getByRole('button', { name: button }).click()
  await app.screen.getByRole('radio', { name: result, exact: true }).click()
}

test('a request is agreed to in part, and its manifest can\'t exceed the quantity agreed to', async ({ phone, server }) => {
  test.slow()
  const producer = await phone('producer', 'R37', 'productwaste')
  await apply(producer)
  await fillIn(producer)
  await producer.tap('提交')
  await producer.answer(`请上传${documents[0]}`)
  for (const name of documents)
    await attach(producer, name)
  await producer.tap('提交')
  await producer.waitForScreen('businessApplication')
  await expect(producer.card(plan)).toHaveCount(0)

  const province = await phone('province', 'R37', 'tranplan')
  await province.card(plan).getByRole('button', { name: '详情' }).click()
  for (const name of documents) {
    const address = await province.screen.getByRole('link', { name }).getAttribute('href')
    expect(await (await province.page.request.get(address!)).text()).toBe('%PDF-1.4')
  }
  await review(province, '跨省转移待审查', '审查', '通过')
  await province.screen.getByLabel('审查意见').fill('材料齐全')
  await attach(province, '申请材料')
  await province.tap('提交')
  await province.answer('提交成功')
  await expect(province.card(plan)).toHaveCount(0)

  const province2 = await phone('province2', 'R37')
  await review(province2, '跨省商请待回复', '回复', '部分同意')
  await attach(province2, '商请函附件')
  await province2.screen.getByLabel('同意转移数量').nth(1).fill('40')
  await province2.tap('提交')
  await province2.answer('同意转移数量大于申请的数量')
  await expect(province2.screen.getByLabel('同意转移数量').nth(1)).toBeFocused()
  await province2.screen.getByLabel('同意转移数量').nth(1).fill('6.5')
  await province2.tap('提交')
  await province2.answer('提交成功')

  await review(province, '跨省商请待确认', '确认', '通过')
  await expect(province.card('部分同意')).toContainText(/废切削液拟转移数量10吨同意转移数量6.5吨/)
  await province.tap('提交')
  await province.answer('提交成功')

  await producer.open('tranplan')
  await producer.card(plan).getByRole('button', { name: '详情' }).click()
  await expect(producer.card('废切削液')).toContainText('6.5吨')

  await producer.open('add', { role: 'cfqy' })
  await producer.card(requests(server.db('R37'))[0].resPlanNo).getByRole('button', { name: '联单填领' }).click()
  await producer.screen.getByRole('checkbox').filter({ hasText: '废切削液' }).click()
  await producer.tap('详情填领')
  await producer.choose('运输单位', '丙运危险品运输有限公司')
  await producer.choose('包装类型', '圆桶')
  await producer.screen.getByLabel('包装数量').fill('3')
  await producer.screen.getByLabel('移出量').fill('6.6')
  await producer.tap('提交联单')
  await producer.answer('移出量应小于计划剩余量!')
  await producer.screen.getByLabel('移出量').fill('6.5')
  await producer.tap('提交联单')
  await producer.answer('联单提交成功！')
  expect(manifests(server.db('R37'))[0]).toMatchObject({ tranManifestType: '2', jprovincecode: '990000', resPaperno: expect.any(String), wasteList: [{ outnum: '6.5' }] })
})

test('a request can include a waste of which nothing is left in the plan', async ({ app, server }) => {
  server.replyOnce(`/tManageTranplan/${plan}`, { code: 200, data: { tranplan: {}, wasteList: [{ id: 'W1', wasteName: '废切削液', surplusNumber: 0 }] } })
  await app.signIn('producer', 'R37', 'sqWastelist', { manageplan: { planNo: plan } })
  await app.screen.getByRole('checkbox').filter({ hasText: '废切削液' }).click()
  await app.tap('详情填领')
  await expect(app.screen.getByLabel('拟转移数量')).toHaveValue('0')
})

test('only whole barrels can be requested and agreed to', () => {
  const waste = { unit: '2', packageType: '1', surplusNumber: '1.5', oldOutNum: '3', agreeOutNum: '1.5' } as RequestedWaste & ReturnType<typeof newLine>
  const unitError = '单位为桶,请输入整数!'
  const application = { planBeginTime: '2026-01-01', planEndTime: '2026-12-31', startPlace: '甲', endPlace: '乙', midProvince: '丙', uploadFile1: '1', uploadFile2: '2', uploadFile3: '3', uploadFile4: '4' }
  expect([problemOf(application, [waste]), problemOf(application, [{ ...waste, unit: '3' }])]).toEqual([unitError, undefined])
  expect(problemsOf({ approvalResult: '2', discussFile: 'F1' }, [waste, { ...waste, unit: '3' }])).toEqual([undefined, unitError, undefined])
})

test('a request contains the expiry date of the permit, in whatever format the server sent it', () => {
  const plan = {} as TransferPlan
  const dayOf = (manageExpiryDate: any) => buildRequest(plan, newApplication(plan), [], { cfTyshxydm: '', manageExpiryDate }).tranplan.manageExpiryDate
  expect([dayOf('2031-06-30 00:00:00'), dayOf(Date.parse('2031-06-30T00:00+08:00')), dayOf('')]).toEqual(['2031-06-30 ', '2031-06-30', ''])
})

test('a producer can read why their request was refused', async ({ app }) => {
  await app.signIn('producer', 'R37', 'tranplan')
  await app.card(`JH${year}1005`).getByRole('button', { name: '详情' }).click()
  await expect(app.card('审批记录')).toContainText('接受单位的经营许可证不含该类废物')
})

test('a reply can\'t be sent before the request\'s wastes have loaded, and keeps its entries when refused', async ({ app, server }) => {
  const save = '/tManageTranplanApproval/save'
  server.replyOnce('/tBasManageDiscuss/getDiscussInfo/SQ0007', { status: 503 })
  await app.signIn('province2', 'R37', 'toTranlanReply', { pkId: 'SQ0007', resPlanNo: 'KS1' })
  await app.screen.getByRole('radio', { name: '不同意' }).click()
  await app.screen.getByLabel('审查意见').fill('接受单位已满负荷')
  await expect(app.page.getByText('网络连接异常')).toBeVisible()
  await app.tap('提交')
  await expect(app.screen.getByText('废催化剂')).toBeVisible()
  expect(server.requests(save)).toEqual([])

  server.replyOnce(save, { code: 101 })
  await app.tap('提交')
  await app.answer('提交失败')
  await expect(app.screen.getByLabel('审查意见')).toHaveValue('接受单位已满负荷')
  await app.tap('提交')
  await app.answer('提交成功')
  expect(server.requests(save).at(-1)).toMatchObject({ approvalFlag: '2', approvalResult: '3', wasteList: [{ wasteName: '废催化剂', agreeOutNum: '0' }] })
})

for (const [request, data] of Object.entries({ 'that names no wastes': { id: 'SQ0007', wasteList: null }, 'of which the server has no details': undefined })) {
  test(`a request ${request} can be answered, too`, async ({ app, server }) => {
    const save = '/tManageTranplanApproval/save'
    await app.page.route('**/getDiscussInfo/*', route => route.fulfill({ json: { code: 200, data } }))
    server.replyOnce(save, { code: 200 })
    await app.signIn('province2', 'R37', 'toTranlanReply', { pkId: 'SQ0007', resPlanNo: 'KS1' })
    await app.screen.getByRole('radio', { name: '不同意' }).click()
    await app.screen.getByLabel('审查意见').fill('接受单位已满负荷')
    await app.tap('提交')
    await app.answer('提交成功')
    expect(server.requests(save)).toMatchObject([{ approvalResult: '3' }])
  })
}

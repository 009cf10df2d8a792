import type { Edition } from '../../src/records/editions'
import type { App, Server } from '../app'
import { medicalLedger } from '../../server/routes/ledgers/medicalLedger'
import { newEntry, problemOf } from '../../src/mobile/medicalManage/entry'
import { expect, test } from '../app'

const save = '/basMedicalAccountInbound/save'

const entry = {
  ...newEntry(),
  wastename: '感染性废物',
  unit: '3',
  inboundnum: '0.5',
  packageType: '1',
  packagenum: '1.5',
  leader: '赵医',
  storagelocation: '冷藏柜',
  sourceDepartment: '急诊科',
}

test('an entry is checked field by field, and the format of its numbers last', () => {
  const cases: [change: Partial<typeof entry>, problem?: string][] = [
    [{}],
    [{ unit: '2', inboundnum: '3' }],
    [{ wastename: '', inboundnum: '' }, '请选择危险废物'],
    [{ inboundnum: '', packageType: '' }, '请填写入库量'],
    [{ packagenum: '', leader: '' }, '请填写包装数量'],
    [{ leader: '', storagelocation: '' }, '请填写负责人'],
    [{ inboundnum: '0.1234567', sourceDepartment: '' }, '请填写来源部门'],
    [{ inboundnum: '0.1234567', packagenum: '两' }, '请输入正确的入库量'],
    [{ unit: '2', inboundnum: '2.5' }, '单位为桶,请输入整数!'],
    [{ packagenum: '两' }, '请输入正确的包装数量'],
  ]
  expect(cases.map(([change]) => problemOf({ ...entry, ...change }))).toEqual(cases.map(([, problem]) => problem))
})

async function record(app: App, quantityField: string, quantity: string) {
  await app.tap('添加医废台账')
  await app.screen.getByText('感染性废物').click()
  await app.screen.getByLabel(quantityField, { exact: true }).fill(quantity)
  for (const [field, text] of Object.entries({ 贮存位置: '冷藏柜', 来源部门: '急诊科', 负责人: '赵医', 包装个数: '2' }))
    await app.screen.getByLabel(field).fill(text)
  await app.choose('包装类型', '编织袋')
}

const newest = (server: Server, edition: Edition) => medicalLedger(server.db(edition))[0]

test('a quantity entered in kilograms is saved in tonnes, and a refused save leaves the form as it was', async ({ app, server }) => {
  await app.signIn('hospital', 'ostrel', 'toMedicalIndex')
  await record(app, '产生量', '1500')
  await app.choose('一体机', '门诊楼医废称重一体机')
  server.replyOnce(save, { code: 101, message: '台账正在盘点' })
  await app.tap('保存')
  await app.answer('台账正在盘点')
  await expect(app.screen.getByLabel('产生量')).toHaveValue('1500')
  await app.tap('保存')
  await app.waitForScreen('toMedicalIndex')
  expect(server.requests(save)[1]).toMatchObject({ inboundnum: '1.500000', yield: '1.500000', equipmentId: 'YTJ02', equipmentCode: 'YF-0002' })
  expect(newest(server, 'ostrel')).toMatchObject({ inboundnum: '1.5', surplus: '1.5' })
  await app.tap('查询库存')
  await expect(app.screen.locator('.card').first()).toContainText('1.5吨')
  await expect(app.screen.getByText('剩余量:')).toHaveCount(0)
})

test('a transfer station sees the total of its stock, which a filter doesn\'t change', async ({ app }) => {
  await app.signIn('medical', 'falden', 'toMedicalIndex')
  await record(app, '入库量', '0.2')
  await app.choose('贮存设施', '医疗废物中转库')
  await expect(app.screen.getByLabel('设施类型')).toHaveValue('贮存库')
  await app.tap('保存')
  await app.tap('查询库存')
  await expect(app.screen.getByText('剩余量:0.555吨,0桶;')).toBeVisible()
  await app.tap(/查询条件/)
  await app.screen.getByLabel('废物俗称').fill('损伤')
  await app.tap('查询')
  await expect(app.screen.locator('.card')).toHaveCount(1)
  await expect(app.screen.getByText('剩余量:0.555吨,0桶;')).toBeVisible()
})

test('a form left open overnight gets the current time when the user returns, even without a network', async ({ app, context, server, page }) => {
  // The server has wastes for this year and the last one.
  const year = new Date().getFullYear()
  await page.clock.install({ time: new Date(`${year}-03-08T20:15:00`) })
  await app.signIn('hospital', 'falden', 'toMedicalIndex')
  await app.tap('添加医废台账')
  await app.screen.getByText('感染性废物').click()
  await expect(app.screen.getByLabel('入库时间')).toHaveValue(new RegExp(`^${year}-03-08 20:15`))
  await page.clock.setSystemTime(new Date(`${year}-03-09T07:40:00`))
  await app.loseNetwork()
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(app.screen.getByLabel('入库时间')).toHaveValue(new RegExp(`^${year}-03-09 07:40`))
  await context.setOffline(false)
  await app.screen.getByLabel('入库量', { exact: true }).fill('0.012')
  for (const [field, text] of Object.entries({ 贮存位置: '冷藏柜', 来源部门: '急诊科', 负责人: '赵医', 包装个数: '1' }))
    await app.screen.getByLabel(field).fill(text)
  await app.choose('包装类型', '编织袋')
  await app.tap('保存')
  await app.waitForScreen('toMedicalIndex')
  const morning = expect.stringMatching(new RegExp(`^${year}-03-09 07:40`))
  expect(newest(server, 'falden')).toMatchObject({ intime: morning, productTime: morning })
})

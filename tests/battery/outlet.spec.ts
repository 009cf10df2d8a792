import type { App } from '../app'
import { outletBatches, saveOutletBatch, shipments } from '../../server/routes/batteries/batteries'
import { batteryScanCodes } from '../../server/routes/batteries/batteryLabels'
import { tonnesOf } from '../../src/records/battery'
import { expect, test } from '../app'
import { fillLine } from './fillLine'

const cards = (app: App) => app.screen.locator('.card')
const form = (app: App) => app.screen.getByRole('dialog', { name: '添加电池' })

for (const [batteryWeight, batteryNumber, tonnes] of [['12.5', '8', 0.1], ['0.333', '3', 0.000999], ['15', '3', 0.045], ['', '3', 0]] as const)
  test(`${batteryNumber} batteries of "${batteryWeight}" kg weigh ${tonnes} t`, () => expect(tonnesOf({ batteryWeight, batteryNumber })).toBe(tonnes))

test('a scanned label fills the battery form, which keeps its values until the battery is added', async ({ app, server }) => {
  await app.signIn('outlet', 'R37')
  await app.showCode(batteryScanCodes[0].text)
  await app.tap('扫一扫')
  await form(app).getByRole('button', { name: '保存' }).click()
  await app.answer('请输入来源')
  await form(app).getByLabel('重量').fill('7.1')
  await form(app).getByRole('button', { name: '关闭' }).click()
  await app.tap('添加电池')
  await expect(form(app).getByLabel('型号')).toHaveValue('6-DZM-20')
  await form(app).getByLabel('来源').fill('东湖电动车行')
  await form(app).getByRole('button', { name: '保存' }).click()
  await app.tap('添加电池')
  await expect(form(app).getByLabel('型号')).toHaveValue('')
  await fillLine(app, form(app), { number: '2.5' })
  await form(app).getByRole('button', { name: '关闭' }).click()
  await app.tap('添加电池')
  await form(app).getByRole('button', { name: '保存' }).click()
  await app.answer('请输入正确的电池个数')
  await form(app).getByLabel('数量').fill('8')
  await form(app).getByRole('button', { name: '保存' }).click()

  await app.screen.getByLabel('备注').fill('已放入防漏托盘')
  await app.tap('保存完成')
  await app.answer('保存成功')
  await app.waitForScreen('toAccountListToqa')
  await expect(cards(app).first()).toContainText('0.1284吨')
  expect(server.requests('/tBasBatteryPointInbound/savePointInbound')).toMatchObject([{
    detailData: [{ batteryWeight: '7.1', batteryInbound: 0.0284, isAdd: 'isAdd', sysSource: 'APP' }, { batteryInbound: 0.1 }],
    batteriesNumber: 12,
    inboundNum: 0.1284,
    wastecode: '900-052-31',
    wastename: '废铅蓄电池',
    remark: '已放入防漏托盘',
  }])
})

test('the list of sent batches shows the start date of its filter, and a tap clears it', async ({ app, page }) => {
  await app.signIn('outlet', 'morvek', 'toBatterySurplus')
  await expect(cards(app)).toHaveCount(4)
  await app.tap('查询条件')
  await app.screen.getByLabel('出库开始日期').click()
  await app.tap('确定')
  await app.tap('查询')
  await expect(cards(app)).toHaveCount(0)
  await expect(app.screen.getByText(`查询条件：${new Date().getFullYear()}`)).toBeVisible()
  await app.tap('清除条件')
  await expect(cards(app)).toHaveCount(4)
  await expect(page.getByText('查询条件：')).toHaveCount(0)
})

test('an edited batch has to keep at least one battery, and the server is told which ones were removed', async ({ app, server }) => {
  await app.signIn('outlet', 'falden', 'toAccountList')
  await app.tap('查询条件')
  await app.choose('状态', '已出库')
  await app.tap('查询')
  await expect(cards(app).first().getByRole('button')).toHaveText(['查看'])
  await app.tap(/查询条件/)
  await app.choose('状态', '未出库')
  await app.tap('查询')

  server.replyOnce('/tBasBatteryPointInboundDel/list/', { code: 500, message: '系统繁忙' })
  await cards(app).first().getByRole('button', { name: '编辑' }).click()
  await app.answer('系统繁忙')
  await expect(app.screen.getByRole('button', { name: '保存完成' })).toBeDisabled()
  await app.tap('电池信息加载失败，点击重试')
  await cards(app).first().getByRole('button', { name: '删除' }).click()
  await cards(app).first().getByRole('button', { name: '删除' }).click()
  await app.answer('至少保存一条记录')
  await app.waitForScreen('toEditBattery')
  await app.screen.getByLabel('数量', { exact: true }).fill('0')
  await app.tap('保存完成')
  await app.answer('电池信息不能为空')
  await app.screen.getByLabel('数量', { exact: true }).fill('4')
  await app.tap('保存完成')
  await app.answer('保存成功')
  await expect(cards(app).first()).toContainText('0.06吨')
  expect(server.requests('/tBasBatteryPointInbound/updatePointInbound')).toMatchObject([{ accountIds: ['700011'], batteriesNumber: 4, statusName: '未出库', detailData: [{ pkId: '700012' }] }])

  await cards(app).first().getByRole('button', { name: '删除' }).click()
  await app.answer('是否确认删除')
  await app.answer('删除成功')
  await expect(cards(app).first()).not.toContainText('0.06吨')
})

test('deleting a batch keeps the position in the list', async ({ app }) => {
  await app.signIn('outlet', 'falden', 'toAccountList')
  const older = app.card(await cards(app).nth(3).getByRole('heading').textContent() ?? '')
  await older.scrollIntoViewIfNeeded()
  await app.screen.getByRole('button', { name: '删除' }).last().click()
  await app.answer('是否确认删除')
  await app.answer('删除成功')
  await expect(app.screen.getByRole('button', { name: '删除' })).toHaveCount(1)
  await expect(older).toBeInViewport()
})

for (const [edition, list] of [['R37', 'toAccountListToqa'], ['falden', 'toAccountList']] as const) {
  test(`${edition}: a batch can still be edited if its batteries lack details that are mandatory today`, async ({ app, server }) => {
    await app.signIn('outlet', edition, list)
    const older = { pkId: '700011', batteryCode: null, batteryWeight: null, batteryNumber: null, batteryInbound: null, batteryBand: null, batterySuorce: null }
    server.replyOnce('/tBasBatteryPointInboundDel/list/', { code: 200, data: [older, { ...older, pkId: '700012', batteryWeight: 12.5, batteryNumber: 8 }] })
    await app.screen.getByRole('button', { name: '编辑' }).first().click()
    await app.screen.getByLabel('备注').fill('已放入防漏托盘')
    await app.tap('保存完成')
    await app.answer('保存成功')
    expect(server.requests('/tBasBatteryPointInbound/updatePointInbound')).toMatchObject([{ inboundNum: 0.1, batteriesNumber: 8 }])
  })
}

test('of two transfer points with the same name the chosen one gets the batteries', async ({ app, server }) => {
  await app.signIn('outlet', 'R37', 'gatherInboundSurplusAddToqa')
  server.replyOnce('/tBasBatteryTransfer/geTranseferList/E5001', { code: 200, data: ['E5005', 'E5006'].map(qybh => ({ qybh, dwmc: '同名转运点' })) })
  await app.screen.getByRole('checkbox').first().click()
  await app.tap('全部出库')
  await app.screen.getByLabel('转运点名称').click()
  await app.screen.getByRole('option').last().click()
  server.replyOnce('/tBasBatteryPointOutbound/savePointOubound', { code: 500, message: '系统繁忙' })
  await app.tap('确定')
  await app.answer('系统繁忙')
  await expect(app.screen.getByRole('textbox', { name: '转运点名称' })).toHaveValue('同名转运点')
  expect(server.requests('/tBasBatteryPointOutbound/savePointOubound')).toMatchObject([{
    accountInfo: { transferName: '同名转运点', transferId: 'E5006', countBatch: 1, inboundNum: 0.098, batteriesNumber: 5 },
    sels: [{ isCheck: true, statusName: '未出库' }],
  }])
})

test('in falden a new batch needs a battery brand, and nothing is sent without a transfer point', async ({ app, server }) => {
  await app.signIn('outlet', 'falden', 'toAddBattery')
  await app.tap('保存完成')
  await app.answer('请选择电池品牌')
  await fillLine(app, cards(app).first(), { number: '0' })
  await app.tap('保存完成')
  await app.answer('保存成功')

  await app.page.route('**/getTransferInfo', route => route.fulfill({ json: { code: 200, data: null } }))
  await app.open('toBatterySurplus')
  await app.tap('出库')
  await app.tap('全部出库')
  await app.tap('确定')
  await app.answer('请选择转运点')
  await app.tap('取消')
  for (const card of await app.screen.getByRole('checkbox').all())
    await card.click()
  await app.tap('全部出库')
  await app.answer('请选择要出库的电池')
  expect(server.requests('/tBasBatteryPointOutbound/savePointOubound')).toEqual([])
})

test('a deselected batch stays deselected after a search, and leaving the screen asks first', async ({ app }) => {
  await app.signIn('outlet', 'falden', 'toBatterySurplus')
  await app.tap('出库')
  await app.screen.getByRole('checkbox').filter({ hasText: '0.145吨' }).click()
  await app.tap('查询条件')
  await app.screen.getByLabel('出库批次').fill('70002')
  await app.tap('查询')
  await expect(app.screen.getByRole('checkbox')).toHaveCount(1)
  await app.tap('清除条件')
  await expect(app.screen.getByRole('checkbox')).toHaveCount(2)
  await expect(app.screen.getByRole('checkbox', { checked: true })).toHaveText(/0\.098吨/)
  await app.screen.getByRole('button', { name: '返回' }).click()
  await app.answer('填写的内容尚未保存', '取消')
})

test('a batch that arrives after the user has deselected another one isn\'t selected automatically', async ({ app, server }) => {
  await app.signIn('outlet', 'falden', 'toBatterySurplus')
  await app.tap('出库')
  const batches = app.screen.getByRole('checkbox')
  await batches.filter({ hasText: '0.145吨' }).click()
  const db = server.db('falden')
  saveOutletBatch(db, { ...outletBatches(db).find(({ status }) => status === '1')!, pkId: 'NEW', inboundNum: 9 })
  await app.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(batches).toHaveCount(3)
  // The batches of a returned shipment are available again once the shipment is deleted.
  shipments(db).splice(0)
  await app.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(batches).not.toHaveCount(3)
  await expect(app.screen.getByRole('checkbox', { checked: true })).toHaveText(/0\.098吨/)
})

test('deselecting a batch before the next page has loaded doesn\'t deselect the batches on that page', async ({ app, server }) => {
  await app.signIn('outlet', 'falden', 'toBatterySurplus')
  const batch = outletBatches(server.db('falden')).find(({ status }) => status === '1')!
  const page = (...ids: string[]) => ({ code: 200, data: { result: ids.map(pkId => ({ ...batch, pkId })), recordCount: 1003 } })
  server.replyOnce('/tBasBatteryPointInbound/1/1000', page('1', '2'))
  const sendReply = server.holdReply('/tBasBatteryPointInbound/2/1000', page('3'))
  await app.tap('出库')
  await app.screen.getByRole('checkbox').first().click()
  sendReply()
  await expect(app.screen.getByRole('checkbox')).toHaveCount(3)
  await expect(app.screen.getByRole('checkbox', { checked: true })).toHaveCount(2)
})

test('saving a batch asks first if a battery was filled in but not added', async ({ app, server }) => {
  await app.signIn('outlet', 'falden', 'toAccountList')
  await cards(app).first().getByRole('button', { name: '编辑' }).click()
  await app.tap('添加电池')
  await form(app).getByLabel('型号').fill('6-QW-60')
  await form(app).getByRole('button', { name: '关闭' }).click()
  await app.tap('保存完成')
  await app.answer('还有填写的电池尚未添加到批次', '取消')
  await expect(form(app).getByLabel('型号')).toHaveValue('6-QW-60')
  expect(server.requests('/tBasBatteryPointInbound/updatePointInbound')).toEqual([])
  await form(app).getByLabel('型号').fill('')
  await form(app).getByRole('button', { name: '关闭' }).click()
  await app.tap('保存完成')
  await app.answer('保存成功')
})

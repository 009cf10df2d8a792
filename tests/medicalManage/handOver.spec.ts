import type { StoredManifest } from '../../server/routes/manifests/manifests'
import type { AvailableMedicalEntry } from '../../src/mobile/medicalManage/picks'
import type { Edition } from '../../src/records/editions'
import type { Manifest, WasteLine } from '../../src/records/manifest'
import type { App, Server } from '../app'
import { medicalLedger } from '../../server/routes/ledgers/medicalLedger'
import { manifests } from '../../server/routes/manifests/manifests'
import { planWastes } from '../../server/routes/plans/plans'
import { problemOf } from '../../src/mobile/medicalManage/handOver'
import { isAwaitingHandOver, isFillInUnreported, isHandOverUnreported } from '../../src/mobile/medicalManage/manifests'
import { additionProblem, changeProblem } from '../../src/mobile/medicalManage/picks'
import { transportCode } from '../../src/records/scannedCodes'
import { expect, test } from '../app'

const handOverPath = '/tBasTranManifest/manifestOut'

const line: WasteLine = { wastename: '感染性废物', wastecode: '841-001-01', outnum: 0.5, containertype: '1', packagenumber: '1.5' }
const handlers = { outPerson: '赵医', transportPerson: '罗运' }

test('a hand-over is checked in order: the driver\'s code, photos, people, then wastes', () => {
  const cases: [string | undefined, Partial<Manifest>, ...WasteLine[]][] = [
    [undefined, handlers, line, line],
    ['请输入出库经办人', {}, { ...line, packagenumber: '' }],
    ['请输入运输经办人', { outPerson: '赵医' }, { ...line, packagenumber: '' }],
    ['请选择要转移出库的废物', handlers],
    ['请选择包装数量', handlers, { ...line, packagenumber: '', containertype: '' }, { ...line, packagenumber: '' }],
    ['请输入正确的包装数量', handlers, { ...line, packagenumber: '两' }],
    ['请选择包装类型', handlers, { ...line, containertype: '' }, { ...line, packagenumber: '' }],
    ['请输入移出量', handlers, line, { ...line, outnum: 0 }],
  ]
  for (const [problem, manifest, ...wasteList] of cases)
    expect(problemOf({ ...manifest, wasteList })).toBe(problem)
  expect(problemOf({}, { code: null, photos: [] })).toBe('请扫描司机提供的二维码！')
  expect(problemOf({}, { code: { paperno: '66', tranunitname: '', platenumber: '', drivertel: '' }, photos: [] })).toBe('请上传图片')
})

test('a ledger entry can\'t give more than its stock, and an added waste needs a quantity from each entry', () => {
  const entry = (outNum: string) => ({ outNum, surplus: '0.3', unit: '3' }) as AvailableMedicalEntry
  const cases: [outNum: string, addition?: string, change?: string][] = [
    ['0.3'],
    ['', '请填写出库量'],
    ['0.31', '出库量大于剩余量', '转移量大于库存量！'],
    ['一', '请输入正确的出库量', '请输入正确的出库量'],
  ]
  for (const [outNum, addition, change] of cases)
    expect([additionProblem([entry('0.1'), entry(outNum)]), changeProblem([entry('0.1'), entry(outNum)])]).toEqual([addition, change])
})

test('a manifest that is due can be handed over, and in falden its missing reports can be sent', () => {
  const availableActions = (manifest: object, edition: Edition) =>
    [isAwaitingHandOver(manifest as Manifest), isFillInUnreported(manifest as Manifest, edition), isHandOverUnreported(manifest as Manifest, edition)]
  const createDate = '2023-01-01 00:00:00'
  expect(availableActions({ status: '1', createDate }, 'falden')).toEqual([true, true, false])
  expect(availableActions({ status: '1', createDate }, 'belmar')).toEqual([true, false, false])
  expect(availableActions({ status: '1', createDate: '2022-12-31 23:59:59' }, 'falden')).toEqual([true, false, false])
  expect(availableActions({ status: 0, resPaperno: 'G1', createDate }, 'falden')).toEqual([false, false, false])
  expect(availableActions({ status: '2', sendstatus: '0', createDate }, 'falden')).toEqual([false, false, true])
  expect(availableActions({ status: '2', sendstatus: '1', createDate }, 'falden')).toEqual([false, false, false])
})

/** A dispatched manifest with 0.0045 t, from an entry that had 0.0065 t. */
const dispatched = (server: Server, edition: Edition) => manifests(server.db(edition)).find(({ dataSource, status }) => dataSource === '6' && status === '1')!

const stock = (server: Server, edition: Edition, key: string) => medicalLedger(server.db(edition)).find(({ id }) => id === key)!.surplus

test('a hand-over can change quantities and add wastes, and keeps the changes when it is refused', async ({ app, server, page }) => {
  const manifest = dispatched(server, 'falden')
  await app.signIn('hospital', 'falden', 'toMedicalTran')
  await app.card(manifest.paperno).getByRole('button', { name: '转移出库' }).click()
  await expect(app.screen.getByLabel('出库部门经办人')).toHaveValue('赵医')
  await app.screen.getByLabel('运送部门经办人').fill('罗运')

  await app.tap('编辑')
  await expect(app.screen.getByLabel('出库量')).toHaveValue('0.0045')
  await app.screen.getByLabel('出库量').fill('0.007')
  await app.tap('确定')
  await app.answer('转移量大于库存量！')
  await app.screen.getByLabel('出库量').fill('0.0065')
  // The phone was put away for a moment.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await app.waitForSentRequests()
  await app.tap('确定')

  await app.tap('增加转移废物')
  await expect(app.card('感染性废物')).toBeVisible()
  await expect(app.card('药物性废物')).toHaveCount(0)
  await app.card('感染性废物').getByRole('button', { name: '选中废物' }).click()
  await app.tap('选择完毕')
  await expect(page.getByText('请至少选择一条废物数据')).toBeVisible()
  await app.screen.getByLabel('出库量').last().click()
  await app.tap('选择完毕')
  await app.answer('请填写出库量')
  await expect(app.screen.getByLabel('出库量').last()).toBeFocused()
  await app.screen.getByLabel('出库量').last().fill('0.03')
  await app.tap('选择完毕')
  await app.tap('转移出库')
  await app.answer('请选择包装数量')
  await app.card('感染性废物').getByLabel('包装数量').fill('2')
  await app.card('感染性废物').getByLabel('包装类型').click()
  await app.screen.getByRole('option', { name: '其他' }).click()

  server.replyOnce(handOverPath, { code: 500, message: '联单正在变更' })
  await app.tap('转移出库')
  await app.answer('联单正在变更')
  await app.tap('转移出库')
  await app.report()
  await app.waitForScreen('toMedicalTran')
  const [first, second] = server.requests(handOverPath)
  expect(second).toEqual(first)
  expect(second).toMatchObject({ pkId: manifest.id, ltime: '', imglist: '[]', wasteChange: true, outPerson: '赵医' })
  expect(manifest).toMatchObject({ status: '2', sendstatus: '1', wasteList: [{ outnum: '0.0065' }, { outnum: '0.03', wasteChildren: [{ accountId: '13003' }] }] })
  expect([stock(server, 'falden', '13005'), stock(server, 'falden', '13003')]).toEqual(['0', '0.004'])
})

test('the counter of waiting manifests opens only those, and clearing the filter shows the others', async ({ app }) => {
  await app.signIn('hospital', 'ostrel', 'toMedicalIndex')
  await app.tap(/^1.*待处理联单/)
  const statuses = app.screen.locator('.card .tag')
  await expect(statuses).toHaveText(['待出库'])
  await app.tap('清除条件')
  await expect(statuses.first()).toHaveText('待派遣')
})

test('a removed waste can be added again from the ledger entry that it had used up', async ({ app, server }) => {
  const manifest = dispatched(server, 'falden')
  const [line] = manifest.wasteList
  Object.assign(line, { outnum: '0.0065', wasteChildren: [{ ...line.wasteChildren[0], outNumber: '0.0065' }] })
  await app.signIn('hospital', 'falden', 'toMedicalTran')
  await app.card(manifest.paperno).getByRole('button', { name: '转移出库' }).click()
  await app.tap('删除')
  await app.answer('请确定是否删除841-005-01废物')
  await app.tap('增加转移废物')
  await app.card('药物性废物').getByRole('button', { name: '选中废物' }).click()
  await app.screen.getByLabel('出库量').fill('0.006')
  await app.tap('选择完毕')
  await expect(app.screen.getByLabel('出库量')).toHaveValue('0.006吨')
})

test('with the plan used up, a quantity can still be reduced and raised again to what was filed', async ({ app, server }) => {
  const manifest = dispatched(server, 'ostrel')
  planWastes(server.db('ostrel')).find(({ id }) => id === manifest.wasteList[0].planwasteid)!.outNum = '0'
  await app.signIn('hospital', 'ostrel', 'toMedicalTran')
  await app.card(manifest.paperno).getByRole('button', { name: '转移出库' }).click()
  for (const quantity of ['0.004', '0.0045']) {
    await app.tap('编辑')
    await app.screen.getByLabel('出库量').fill(quantity)
    await app.tap('确定')
    await expect(app.screen.getByLabel('出库量')).toHaveValue(`${quantity}吨`)
  }
})

test('a quantity can\'t be changed until its ledger entries have loaded', async ({ app, server }) => {
  const manifest = dispatched(server, 'ostrel')
  await app.signIn('hospital', 'ostrel', 'toMedicalTran')
  // The check whether another vehicle was sent may fail, too.
  server.replyOnce(`/tranManifest/getTranPlan3/${manifest.id}`, { code: 500, message: '系统繁忙' })
  await app.card(manifest.paperno).getByRole('button', { name: '转移出库' }).click()
  server.replyOnce('/basMedicalAccountInbound/getAccountList', { status: 502 })
  await app.tap('编辑')
  await expect(app.screen.getByRole('button', { name: '加载失败，点击重试' })).toBeVisible()
  await expect(app.screen.getByRole('button', { name: '确定' })).toBeDisabled()
  // An entry's key may come as a number.
  const entry = medicalLedger(server.db('ostrel')).find(({ id }) => id === '13005')
  server.replyOnce('/basMedicalAccountInbound/getAccountList', { code: 200, data: [{ ...entry, pkId: 13005 }] })
  await app.tap('加载失败，点击重试')
  await expect(app.screen.getByLabel('出库量')).toHaveValue('0.0045')
  await app.screen.getByRole('button', { name: '返回' }).click()
  await expect(app.screen.getByLabel('出库量')).toHaveValue('0.0045吨')
})

/** Scans the vehicle's code, takes the photos, and enters who hands the waste over. */
async function fillInHandOver(app: App, manifest: StoredManifest) {
  await app.showCode(transportCode(manifest))
  await app.tap('扫描二维码')
  await app.answer(manifest.platenumbe!)
  for (const view of ['车辆正面', '封箱之前', '车辆整体']) {
    await app.screen.getByLabel(view).setInputFiles('public/icon.svg')
  }
  await app.screen.getByLabel('出库部门经办人').fill('赵医')
  await app.screen.getByLabel('运送部门经办人').fill('罗运')
}

test('the driver\'s code opens the hand-over, which is stopped if the vehicle has no GPS position', async ({ app, server }) => {
  const manifest = Object.assign(dispatched(server, 'belmar'), { platenumbe: '青A6K330' })
  await app.signIn('hospital', 'belmar', 'toMedicalIndex')
  await app.showCode(transportCode(manifest))
  await app.tap('扫描二维码')
  await app.waitForScreen('toMedicalTranOut')
  await fillInHandOver(app, manifest)
  await app.tap('确认出库')
  await app.answer('车辆GPS异常，请确认GPS开启')
  await app.waitForScreen('toMedicalIndex')
  expect(server.requests(handOverPath)).toEqual([])
})

test('medical waste can be handed over from the list of all manifests, to which the user then returns', async ({ app, server }) => {
  const manifest = dispatched(server, 'belmar')
  Object.assign(manifest.wasteList[0], { packagenumber: 1 })
  await app.signIn('hospital', 'belmar', 'tranmanifest', { role: 'cfqy', query: 'E4001', status: '1' })
  const handOver = app.card(manifest.paperno).getByRole('button', { name: '转移出库' })
  await handOver.click()
  await app.waitForScreen('toMedicalTranOut')
  await app.tap('编辑')
  await expect(app.screen.getByLabel('出库量')).toHaveValue('0.0045')
  await app.screen.getByRole('button', { name: '返回' }).click()
  await app.waitForScreen('toMedicalTranOut')
  await app.screen.getByRole('button', { name: '返回' }).click()
  await app.waitForScreen('tranmanifest')

  await handOver.click()
  await fillInHandOver(app, manifest)
  await app.tap('确认出库')
  await app.waitForScreen('tranmanifest')
  await expect(handOver).toHaveCount(0)
})

test('for a hospital\'s non-medical waste, the driver\'s code opens the ordinary hand-over', async ({ app, server }) => {
  const manifest = manifests(server.db('belmar')).find(({ dataSource, status }) => dataSource === '0' && status === '1')!
  Object.assign(manifest, { enterid: 'E4001' })
  await app.signIn('hospital', 'belmar', 'toMedicalIndex')
  await app.showCode(transportCode(manifest))
  await app.tap('扫描二维码')
  await app.waitForScreen('tranout')
  await expect(app.card(manifest.wasteList[0].wastename)).toBeVisible()
  await app.tap('车辆不一致')
  await app.answer('请联系运输单位重新派遣车辆')
  await app.waitForScreen('toMedicalIndex')
})

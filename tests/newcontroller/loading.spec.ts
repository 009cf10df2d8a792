import type { App } from '../app'
import { Buffer } from 'node:buffer'
import { batteryStock } from '../../server/routes/batteries/batteries'
import { clearings } from '../../server/routes/ledgers/clearings'
import { manifests } from '../../server/routes/manifests/manifests'
import { problemOf } from '../../src/mobile/newcontroller/transfer/truckLoading'
import { expect, signInToFirstGeneration, test } from '../unloaded'

const files = (...names: string[]) => names.map(name => ({ name, mimeType: 'application/pdf', buffer: Buffer.from(name) }))

async function photograph({ screen }: App, stages: string[]) {
  for (const stage of stages)
    await screen.getByLabel(stage, { exact: true }).setInputFiles(files(`${stage}1.pdf`, `${stage}2.pdf`))
}

/** Submits the photos and hands the waste over. */
async function submit(app: App) {
  await app.tap('提交')
  await app.answer('已对照车辆照片，确认提交照片?', '确认')
  await app.answer('上传照片成功')
}

test('a producer hands waste over with photos of all three loading stages', async ({ app, server }) => {
  test.slow()
  const manifest = manifests(server.db('belmar')).find(({ status, enterid, wasteList }) => enterid === 'E1001' && status === '0' && wasteList.length === 1)!
  Object.assign(manifest, { status: '1', drivername: '马力', platenumbe: '青A3D021', resPaperno: manifest.paperno })
  await signInToFirstGeneration(app, 'producer', 'belmar', 'transferList')
  await app.card(manifest.paperno).getByRole('button', { name: '上传照片' }).click()
  await app.waitForScreen('uploadPhonePage')

  await photograph(app, ['装车前', '装车中'])
  await app.tap('提交')
  await app.answer('已对照车辆照片，确认提交照片?', '确认')
  await app.answer('上传照片种类不全，请重新拍照')
  expect(server.requests('/filezilla/insertphoto')).toHaveLength(0)

  // A file that fails to upload is removed, and the next one is still sent.
  server.replyOnce('/filezilla/upload', { status: 503 })
  await photograph(app, ['装车后'])
  await expect(app.page.getByRole('status')).toHaveText('装车后1.pdf上传失败，请重新选择')
  await submit(app)
  await app.answer('数据上传成功')
  await app.waitForScreen('transferList')
  const [{ fileList }] = server.requests('/filezilla/insertphoto')
  expect(JSON.parse(fileList).map(({ stageflag }: { stageflag: string }) => stageflag)).toEqual(['0', '0', '1', '1', '2'])
  expect(manifest).toMatchObject({ status: '2', outPerson: '张三' })
})

test('a collection point enters how much leaves its stock, and can delete a photo whose upload hangs', async ({ app, page, server }) => {
  test.slow()
  const db = server.db('belmar')
  const manifest = manifests(db).find(({ status, enterid }) => enterid === 'E5002' && status === '1')!
  const inStock = () => batteryStock(db).filter(({ enterid }) => enterid === 'E5002').reduce((sum, { surplus }) => sum + Number(surplus), 0)
  const before = inStock()
  await signInToFirstGeneration(app, 'transfer', 'belmar', 'gatherTransferList')
  // Without the battery's brand there is nothing to submit yet.
  server.replyOnce('/transport/getWsteTypeAndBrand', { status: 503 })
  server.replyOnce('/transport/getDriverAndPlatnumber', { status: 503 })
  await app.tap('上传照片')
  await app.waitForScreen('uploadPhonePage')
  await expect(app.screen.getByRole('button', { name: '提交' })).toHaveCount(0)
  server.replyOnce('/transport/getDriverAndPlatnumber', { status: 503 })
  await app.tap('加载失败，点击重试')

  // The driver is only displayed, so the form works without that data.
  await app.tap('提交')
  await app.answer('请填写实际转移量')
  await app.screen.getByLabel('实际转移量').fill('1.25')
  await photograph(app, ['装车前', '装车中'])
  await expect(app.screen.getByText('已上传2/2')).toHaveCount(2)
  await page.route('**/filezilla/upload*', () => {}, { times: 1 })
  await photograph(app, ['装车后'])
  await app.tap('删除装车后1.pdf')
  server.replyOnce('/transport/gatherTransGetStorehouse', { code: 500, message: '' })
  await submit(app)
  await app.answer('数据上传失败，请重新上报')
  await submit(app)
  await app.answer('数据上传成功')
  await app.waitForScreen('gatherTransferList')
  await expect(app.screen).toContainText('没有可以开启转移的联单')
  expect(server.requests('/transport/gatherTransGetStorehouse').at(-1)).toEqual({
    ckl: '1.25',
    wastename: '废铅蓄电池',
    wastecode: '900-052-31',
    enterId: 'E5002',
    manifwasteId: manifest.wasteList[0].pkId,
    zyldbh: manifest.paperno,
    unitname: '甲城电池集中转运点',
    gatherWasteType: '废铅蓄电池',
    batteriesBrand: manifest.wasteList[0].batteriesBrand,
  })
  expect(manifest).toMatchObject({ status: '2', wasteList: [{ outnum: '1.25' }] })
  expect(inStock()).toBeCloseTo(before - 1.25)
})

test('waste that is cleared as it arises is added to its ledger when it is loaded', async ({ app, server }) => {
  test.slow()
  const db = server.db('belmar')
  const manifest = manifests(db).find(({ status, enterid, wasteList }) => enterid === 'E1001' && status === '0' && wasteList.length === 1)!
  Object.assign(manifest, { status: '1', drivername: '马力', platenumbe: '青A3D021', resPaperno: manifest.paperno })
  const { paperno: zyldbh, planno, wasteList: [{ wastename, wastecode }] } = manifest
  await signInToFirstGeneration(app, 'producer', 'belmar')
  await app.open('uploadPhoneClearPage', { zyldbh, planno, wastename, wastecode })
  await expect(app.screen).toContainText('青A3D021')
  await app.screen.getByLabel('实际转移量').fill('10000')
  await app.tap('提交')
  await app.answer('实际转移量超出转移计划剩余量，请重新修改转移计划剩余量')
  await app.screen.getByLabel('实际转移量').fill('0.35')
  await photograph(app, ['装车前', '装车中', '装车后'])
  await submit(app)
  await app.answer('数据上传成功')
  await app.waitForScreen('transferList')
  expect(manifest.status).toBe('2')
  expect(clearings(db)[0]).toMatchObject({ wastename, inboundnum: '0.35', surplus: '0', status: '3', paperno: zyldbh })
})

test('the quantity that leaves a collection point is checked against the plan, then against the stock', () => {
  for (const [sjzyl, stock, plan, problem] of [
    ['', 3, 5, '请填写实际转移量'],
    ['3吨', 3, 5, '请填写实际转移量'],
    ['0.00', 3, 5, '请填写实际转移量'],
    ['0.1250', 'null', 5, '实际转移量限制三位小数'],
    ['6', 'null', 5, '入库量信息不全，无法进行填领'],
    ['6', 3, 5, '实际转移量超出转移计划剩余量，请重新修改转移计划剩余量'],
    ['4', '3', 5, '该危废库存剩余量不足'],
    ['0.1', 0, 5, '该危废库存剩余量不足'],
    ['3', 3, 3, undefined],
    ['5', undefined, null, undefined],
  ] as const)
    expect(problemOf(sjzyl, stock, plan), `${sjzyl} of ${stock} and ${plan}`).toBe(problem)
})

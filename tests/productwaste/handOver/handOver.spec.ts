import type { Edition } from '../../../src/records/editions'
import type { App, Server } from '../../app'
import { ledger } from '../../../server/routes/ledgers/ledger'
import { manifests } from '../../../server/routes/manifests/manifests'
import { remainingQuantity } from '../../../server/routes/plans/planUse'
import { approvedRequests, planWasteNamed, requestWastes } from '../../../server/routes/plans/requests'
import { transportCode } from '../../../src/records/scannedCodes'
import { expect, test } from '../../app'

const handOverPath = '/tBasTranManifest/manifestOut'

/** A dispatched manifest with 0.75 t of oil and 20 drums. */
const dispatched = (server: Server, edition: Edition) => manifests(server.db(edition)).find(({ id }) => id === '20003')!

/** What is left of the oil and the drums, in the plan and in the entries of the ledger. */
function remaining(server: Server, edition: Edition) {
  const db = server.db(edition)
  const plan = ['PW10011', 'PW10013'].map(key => remainingQuantity(db, planWasteNamed(db, key)!))
  const stock = ['10001', '10004', '10005', '10013'].map(key => Number(ledger(db).find(({ id }) => id === key)!.surplus))
  return { plan, stock }
}

/** Opens the hand-over from the producer's list. */
async function openHandOver(app: App, server: Server, edition: Edition) {
  const { paperno } = dispatched(server, edition)
  await app.signIn('producer', edition, 'tranmanifest', { role: 'cfqy', query: 'E1001', status: '1' })
  await app.card(paperno).getByRole('button', { name: '转移出库' }).click()
  await app.waitForScreen('tranout')
}

const entry = (app: App, quantity: string) => app.screen.getByRole('checkbox').filter({ has: app.page.getByRole('heading', { name: quantity, exact: true }) })

async function pick(app: App, waste: string, ...quantities: string[]) {
  await app.card(waste).getByRole('button', { name: '选择' }).click()
  for (const quantity of quantities)
    await entry(app, quantity).click()
  await app.tap('确定')
  await app.waitForScreen('tranout')
}

async function photograph(app: App) {
  for (const view of ['车辆正面', '封箱之前', '车辆整体']) {
    await app.screen.getByLabel(view).setInputFiles('public/icon.svg')
  }
}

async function scanDriver(app: App, code: string, answer: string) {
  await app.showCode(code)
  await app.tap('扫描二维码')
  await app.answer(answer)
}

for (const edition of ['R37', 'morvek'] as const) {
  test(`${edition}: handing over two entries of oil and one of drums takes exactly these from stock and plan`, async ({ app, server, page }) => {
    const before = remaining(server, edition)
    await openHandOver(app, server, edition)
    await pick(app, '废矿物油', '1.25吨', '0.75吨')
    await pick(app, '废油漆桶', '20桶')
    await expect(app.screen.getByLabel('出库部门经办人')).toHaveValue('何仓')
    await app.tap('转移出库')
    await expect(page.getByText('出库成功')).toBeVisible()

    if (edition === 'R37') {
      await app.answer('出库报送国家成功!')
    }
    else {
      await page.frameLocator('iframe').getByRole('button', { name: '报送国家平台' }).click()
      await expect(page.frameLocator('iframe').getByText('转移出库报送成功')).toBeVisible()
      await page.getByRole('button', { name: '点击[报送国家平台]后再关闭本页面' }).click()
      await app.answer('是否点击[报送国家平台]', '已报送')
    }
    await app.waitForScreen('productwaste')
    expect(dispatched(server, edition)).toMatchObject({ status: '2', sendstatus: '1', imglist: '[]', systemSource: 'APP' })
    expect(remaining(server, edition)).toEqual({
      plan: [before.plan[0] - 2, before.plan[1] - 20],
      stock: [0, 0, 36, 0],
    })
  })
}

test('a label that is scanned while the entries are loading selects its entry as soon as they are there', async ({ app, server }) => {
  await openHandOver(app, server, 'pelvar')
  const sendReply = server.holdReply('/accountInbound/getAccountList')
  await app.card('废矿物油').getByRole('button', { name: '选择' }).click()
  await app.showCode(JSON.stringify({ ewmwb: 'EWM10001' }))
  await app.tap('扫码选择')
  await expect(app.page.getByText('加载中').last()).toBeVisible()
  sendReply()
  await expect(app.page.getByText('扫码成功')).toBeVisible()
  await expect(app.screen.getByRole('checkbox', { checked: true })).toHaveText(/1.25吨/)
})

test('a refused hand-over keeps its picks, packaging, photos and the driver\'s code, and can be sent again', async ({ app, server }) => {
  await openHandOver(app, server, 'belmar')
  await app.card('废油漆桶').getByRole('button', { name: '删除' }).click()
  await app.answer('请确定是否删除900-041-49废物')
  await app.screen.getByLabel('出库部门经办人').fill('自填人')
  await pick(app, '废矿物油', '0.75吨')
  await app.screen.getByLabel('包装数量').fill('3')

  await app.tap('确认出库')
  await app.answer('请上传图片')
  await photograph(app)
  await app.tap('确认出库')
  await app.answer('请扫描司机提供的二维码！')
  await scanDriver(app, transportCode({ ...dispatched(server, 'belmar'), paperno: '66' }), '无效的二维码,请扫描司机出示的联单二维码!')
  await expect(app.screen.getByText('请扫码')).toHaveCount(2)
  await expect(app.card('请扫码')).toContainText('派遣车辆青A3D021')
  await scanDriver(app, transportCode(dispatched(server, 'belmar')), '运输单位为丙运危险品运输有限公司;运输车辆为青A3D021。')

  // A position check that fails lets the hand-over go on.
  server.replyOnce('/gpsPointController/canOutBound', { code: 500, message: '定位平台无响应' })
  server.replyOnce('/gpsPointController/canOutBound', { status: 503 })
  server.replyOnce(handOverPath, { code: 500, message: '联单正在变更' })
  await app.tap('确认出库')
  await app.answer('联单正在变更')
  await app.answer('定位平台无响应')
  await app.waitForScreen('tranout')
  await app.tap('确认出库')
  await app.waitForScreen('productwaste')

  const [first, second] = server.requests(handOverPath)
  expect(second).toEqual(first)
  expect(second).toMatchObject({ outPerson: '自填人', wasteChange: true, wasteList: [{ packagenumber: '3', outnum: 0.75, wasteChildren: [{ accountId: '10004', outNumber: 0.75 }] }] })
  expect(JSON.parse(second.imglist)).toHaveLength(3)
})

test('a hand-over is blocked while the vehicle has no position, and keeps its data for the next attempt', async ({ app, server }) => {
  Object.assign(dispatched(server, 'belmar'), { platenumbe: '青A6K330' })
  await openHandOver(app, server, 'belmar')
  await pick(app, '废矿物油', '0.75吨')
  await photograph(app)
  await scanDriver(app, transportCode(dispatched(server, 'belmar')), '青A6K330')
  await pick(app, '废油漆桶', '20桶')
  // The photos show the load, so they have to be taken again when other waste is chosen.
  await app.tap('确认出库')
  await app.answer('请上传图片')
  await photograph(app)
  await scanDriver(app, transportCode(dispatched(server, 'belmar')), '青A6K330')
  await app.tap('确认出库')
  await app.answer('车辆GPS异常，请确认GPS开启')
  await app.waitForScreen('tranmanifest')
  expect(server.requests(handOverPath)).toEqual([])

  // The driver has switched the positioning on, and all that was filled in is still there.
  server.replyOnce('/gpsPointController/canOutBound', { code: 200, data: '' })
  await app.card(dispatched(server, 'belmar').paperno).getByRole('button', { name: '转移出库' }).click()
  await app.waitForScreen('tranout')
  await app.tap('确认出库')
  await expect.poll(() => server.requests(handOverPath)).toHaveLength(1)
})

test('rejecting a vehicle keeps the wastes filled in, but the driver\'s code has to be scanned again', async ({ app, server }) => {
  const manifest = Object.assign(dispatched(server, 'belmar'), { ltime: '2026-01-05 09:00:00' })
  await openHandOver(app, server, 'belmar')
  await pick(app, '废矿物油', '0.75吨')
  await app.screen.getByLabel('出库部门经办人').fill('自填人')
  await photograph(app)
  await scanDriver(app, transportCode(manifest), '青A3D021')
  for (const platenumbe of ['青A3D021', '青A6K330']) {
    await app.tap('车辆不一致')
    await app.answer('请联系运输单位重新派遣车辆。')
    await app.waitForScreen('tranmanifest')
    Object.assign(manifest, { platenumbe })
    await app.card(manifest.paperno).getByRole('button', { name: '转移出库' }).click()
    await expect(app.card('请扫码')).toContainText(`派遣车辆${platenumbe}`)
    await expect(app.card('废矿物油').getByLabel('出库量')).toHaveValue('0.75吨')
    await expect(app.screen.getByLabel('出库部门经办人')).toHaveValue('自填人')
    await expect(app.screen.getByLabel('出库时间')).toHaveValue('2026-01-05 09:00:00')
  }
  await pick(app, '废油漆桶', '20桶')
  await app.tap('确认出库')
  await app.answer('请上传图片')
})

test('a hand-over continued the next day gets the new date, and warns that the first attempt had no reply', async ({ app, page, server }) => {
  dispatched(server, 'pelvar').wasteList.pop()
  await page.clock.install({ time: new Date('2026-03-08T17:15:00') })
  await openHandOver(app, server, 'pelvar')
  await pick(app, '废矿物油', '0.75吨')
  server.replyOnce(handOverPath, { status: 502 })
  await app.tap('转移出库')
  await app.answer('没有收到服务器的答复')
  const time = app.screen.getByLabel('出库时间')
  await expect(time).toHaveValue(/^2026-03-08 17:15/)
  await page.clock.setSystemTime(new Date('2026-03-09T08:40:00'))
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(time).toHaveValue(/^2026-03-09 08:40/)
  await app.tap('转移出库')
  await app.answer('上次提交没有收到答复', '取消')
})

test('a waste of the plan is added from scanned labels and entries, up to the quantity left in the plan', async ({ app, server }) => {
  await openHandOver(app, server, 'pelvar')
  await app.tap('增加转移废物')
  await expect(app.card('废切削液')).toBeVisible()
  await expect(app.card('废矿物油')).toHaveCount(0)
  await app.card('废切削液').getByRole('button', { name: '选中废物' }).click()
  await app.waitForScreen('addWasteInfo')

  const scanLabel = async (text: string, notice: string) => {
    await app.showCode(text)
    await app.tap('扫码选择')
    await expect(app.page.getByText(notice)).toBeVisible()
  }
  const label = JSON.stringify({ ewmwb: 'EWM10007' })
  await scanLabel('https://example.com', '扫码失败')
  await scanLabel(JSON.stringify({ ewmwb: 'EWM10001' }), '扫码失败！与所选择废物不一致，请确认联单中填领的废物信息')
  await scanLabel(label, '扫码成功')
  await scanLabel(label, '该笔台账已扫码成功，请不要重复扫码')
  await expect(app.screen.getByRole('checkbox').first()).toHaveText(/0.35吨/)
  await entry(app, '0.8吨').click()

  server.replyOnce('/tManageTranplanWaste/1/1', { code: 200, data: { result: [{ surplusNumber: '1.149999' }] } })
  await app.tap('选择完毕')
  await app.answer('转移量大于计划剩余量，如需要全部转出，请到管理计划表5中增加此废的转移计划')
  await app.tap('选择完毕')
  await app.waitForScreen('tranout')
  await expect(app.card('废切削液')).toBeInViewport()
  await expect(app.card('废切削液').getByLabel('出库量')).toHaveValue('1.15吨')

  // If something is missing, the form scrolls to the waste concerned.
  await expect(app.card('废矿物油')).not.toBeInViewport()
  await app.tap('转移出库')
  await app.answer('请先【选择】台账明细')
  await expect(app.card('废矿物油')).toBeInViewport()

  // A picker opened again shows what was picked.
  await app.card('废切削液').getByRole('button', { name: '选择' }).click()
  await expect(app.screen.getByRole('checkbox', { checked: true })).toHaveCount(2)
  await app.tap('返回')
  await app.tap('返回')
  await app.answer('尚未保存')
  await app.waitForScreen('tranmanifest')
})

test('a cross-province manifest takes more wastes of its request, up to what is left and in the same unit', async ({ app, server }) => {
  const db = server.db('pelvar')
  const request = approvedRequests(db).find(({ enterId }) => enterId === 'E1001')!
  const [oil] = dispatched(server, 'pelvar').wasteList
  Object.assign(dispatched(server, 'pelvar'), { tranManifestType: '2', planno: request.planNo, wasteList: [{ ...oil, wastename: '其他', wastecode: '900-000-00' }] })
  const [,, other] = requestWastes(db).filter(({ planNo }) => planNo === request.planNo)
  const entries = ['3', '2'].map(unit => ({ xtbh: unit, unit, wastename: other.wasteName, wastecode: other.wasteCode, surplus: '900' }))
  server.replyOnce('/accountInbound/getAccountList', { code: 200, data: entries })

  await openHandOver(app, server, 'pelvar')
  await app.tap('增加转移废物')
  await app.card(other.wasteName).getByRole('button', { name: '选中废物' }).click()
  await app.screen.getByRole('checkbox', { name: /900桶/ }).click()
  await app.answer('与所选择废物不一致，请确认联单中填领的废物信息')
  await app.screen.getByRole('checkbox', { name: /900吨/ }).click()
  await app.tap('选择完毕')
  await app.answer(/转移量大于计划剩余量/)
})

test('the hand-over of a scanned manifest loads its wastes, and closes if they can\'t be loaded', async ({ app, server }) => {
  const { id, paperno, platenumbe, wasteList: [, drums] } = dispatched(server, 'belmar')
  drums.wasteChildren = [{ accountId: '10013', outNumber: '5' }]
  server.replyOnce('/tBasTranManifwaste/wasteList', { code: 500, message: '查询失败' })
  await app.signIn('producer', 'belmar', 'productwaste')
  const scanned = { tranmanifest: { id, paperno, platenumbe, status: '1', dataSource: '0' } }
  await app.open('tranout', scanned)
  await app.answer('查询失败')
  await app.waitForScreen('productwaste')
  await app.open('tranout', scanned)
  await expect(app.card('废矿物油')).toBeVisible()

  // The quantity that the manifest had reserved before is still selected.
  await app.card('废油漆桶').getByRole('button', { name: '选择' }).click()
  await expect(entry(app, '25桶')).toBeChecked()
  expect(server.requests('/tBasTranManifwaste/wasteList')).toHaveLength(2)
})

test('an operator picks from the ledger of collected waste, and going back opens the outgoing manifests', async ({ app, server }) => {
  await app.signIn('operator', 'dunmar', 'tranmanifest', { role: 'jyqy', query: 'E2001', status: '1', type: 'tranout' })
  await app.tap('转移出库')
  await app.card('焚烧飞灰').getByRole('button', { name: '选择' }).click()
  await entry(app, '18.4吨').click()
  await app.tap('确定')
  await app.tap('返回')
  await app.answer('尚未保存')
  await app.waitForScreen('tranmanifest')
  await expect(app.screen.getByRole('button', { name: '转移出库' })).toBeVisible()
  expect(server.requests('/accountInbound/getCollectAccountList')).toHaveLength(1)
})

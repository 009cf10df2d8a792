import type { StoredManifest } from '../../server/routes/manifests/manifests'
import type { Edition } from '../../src/records/editions'
import type { App, Server } from '../app'
import { demoPassword } from '../../server/people'
import { manifests } from '../../server/routes/manifests/manifests'
import { today } from '../../src/records/dates'
import { transportCode } from '../../src/records/scannedCodes'
import { expect, test } from '../app'

const finish = '/tBasTranManifest/manifestFinish'

/** Leaves only one manifest on the server: oil and barrels that wait for their finish, with these changes. */
function twoWastes(server: Server, edition: Edition, change: Partial<StoredManifest> = {}) {
  const all = manifests(server.db(edition))
  const manifest = all.find(({ status, wasteList }) => status === '4' && wasteList.length === 2)!
  all.splice(0, all.length, Object.assign(manifest, change))
  return manifest
}

/** From the operator's home to the form. */
async function openFinish(app: App, edition: Edition) {
  await app.signIn('operator', edition, 'disposalunit')
  await app.tap(/^1.*待办结联单/)
  await app.tap('联单办结')
}

const waste = ({ screen }: App, name: string) => screen.locator('section').filter({ has: screen.page().getByRole('heading', { name, exact: true }) }).first()

async function fill(app: App, name: string, choices: Record<string, string>) {
  for (const [field, option] of Object.entries(choices)) {
    await waste(app, name).getByLabel(field).click()
    await app.screen.getByRole('option', { name: option }).click()
  }
}

const chooseOpinion = (app: App, name: string, opinion: string) => waste(app, name).getByRole('radio', { name: opinion }).first().click()

/** The user confirms the step on the national platform's page. */
async function reportToPlatform(app: App, { resPaperno }: StoredManifest) {
  await expect(app.page.frameLocator('iframe').getByText(resPaperno!)).toBeVisible()
  await app.page.getByRole('button', { name: '点击[报送国家平台]后再关闭本页面' }).click()
  await app.answer('是否点击[报送国家平台]', '已报送')
}

test('an operator receives two wastes from another province, and reports the finish', async ({ app, server }) => {
  const manifest = twoWastes(server, 'falden', { tranManifestType: '2' })
  await openFinish(app, 'falden')
  await app.waitForScreen('finish')

  await chooseOpinion(app, '危险废物1', '接受')
  await fill(app, '危险废物1', { 接受目的: '利用', 设施名称: '废矿物油再生装置', 拟利用处置方式: 'R9' })
  await waste(app, '危险废物1').getByLabel('接受量').fill('2.35')
  await app.tap('办结')
  await app.answer('请选择接受意见')
  await expect(waste(app, '危险废物2').getByRole('heading').first()).toBeInViewport()

  await chooseOpinion(app, '危险废物2', '拒收')
  await fill(app, '危险废物2', { 是否存在重大差异: '形态' })
  await waste(app, '危险废物2').getByLabel('差异描述').fill('桶内有液体')
  await app.screen.getByRole('button', { name: '办结', exact: true }).dblclick()
  // The finish is reported even if the user puts the phone away now.
  await expect.poll(() => server.requests('/tBasTranManifest/sendManifest')).toMatchObject([{ paperno: manifest.paperno, sendType: 'jy' }])
  await expect(app.page.locator('iframe')).toHaveCount(0)
  await app.answer('联单办结成功！')
  await reportToPlatform(app, manifest)
  await app.waitForScreen('tranmanifest')
  await expect(app.screen.getByText('没有符合条件的联单')).toBeVisible()

  expect(server.requests(finish)).toMatchObject([{
    pkId: manifest.id,
    paperno: manifest.paperno,
    receptiontime: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/),
    wasteList: [
      { wastename: '废矿物油', receptionopinion: '0', receptionaim: '1', receptionmass: '2.35', discrepancies: '1', disposaltype: 'R9', facilityid: 'TT2003', facilityname: '废矿物油再生装置', packtype: '1', packnum: '3', selfwastename: '废矿物油' },
      { wastename: '废油漆桶', receptionopinion: '1', receptionmass: '0', discrepancies: '4', differdescription: '桶内有液体' },
    ],
  }])
  expect(manifest).toMatchObject({ status: '5', sendstatus: '3' })
})

test('batches are received one by one, and in the national edition the server reports the finish', async ({ app, server }) => {
  const manifest = twoWastes(server, 'R37')
  manifest.wasteList[0].wasteChildren = [
    { pkId: 'a', accountId: 'A', outNumber: '1.4', packagenum: '2', batchnumber: 'RK202601010901' },
    { pkId: 'b', accountId: 'B', outNumber: '1', packagenum: '2.5', batchnumber: 'RK202601010902', ewmwb: 'L1' },
  ]
  await openFinish(app, 'R37')
  await app.waitForScreen('finishCode')

  const oil = waste(app, '危险废物1')
  await chooseOpinion(app, '危险废物1', '接受')
  await fill(app, '危险废物1', { 设施名称: '1号贮存库' })
  await oil.getByLabel('接受量(吨)').first().fill('1。3')
  await oil.getByLabel('接受量(吨)').first().blur()
  await expect(oil.getByLabel('接受量', { exact: true })).toHaveValue('2.3吨')
  await expect(oil.getByLabel('包装数量', { exact: true }).last()).toHaveValue('4.5个')

  const barrels = waste(app, '危险废物2')
  await chooseOpinion(app, '危险废物2', '接受')
  await expect(barrels.getByLabel('是否存在重大差异')).toHaveValue('无')
  await barrels.getByRole('radiogroup', { name: '批次接受意见' }).getByRole('radio', { name: '拒收' }).click()
  await expect(barrels.getByRole('radio', { name: '拒收', checked: true })).toHaveCount(1)
  await expect(barrels.getByLabel('是否存在重大差异')).toHaveValue('')
  await fill(app, '危险废物2', { 是否存在重大差异: '性质' })
  await barrels.getByLabel('差异描述').fill('标签不符')

  // After the server's refusal, the form keeps what was filled in.
  server.replyOnce(finish, { code: 101, message: '联单正在变更' })
  await app.tap('办结')
  await app.answer('联单正在变更')
  await expect(oil.getByLabel('接受量(吨)').first()).toHaveValue('1.3')
  await app.tap('办结')
  await app.answer('联单办结成功！')
  await app.waitForScreen('tranmanifest')
  await expect(app.page.locator('.layer')).toHaveCount(0)

  const [first, second] = server.requests(finish)
  expect(second).toEqual(first)
  expect(first.wasteList).toMatchObject([
    { receptionmass: 2.3, packnum: 4.5, disposaltype: 'R9', wasteChildren: [{ receiveFlag: '0', receiveNum: '1.3', packagenum: '2' }, { receiveFlag: '0', receiveNum: '1', packagenum: '2.5' }] },
    { receptionopinion: '1', receptionmass: '0', packnum: 0, wasteChildren: [{ receiveFlag: '1', receiveNum: '0', packagenum: '0' }] },
  ])
  expect(manifest).toMatchObject({ status: '5', sendstatus: '3' })
})

test('in dunmar, waste is received with a storage location, a test report and a plausible quantity', async ({ app, server }) => {
  const manifest = twoWastes(server, 'dunmar')
  manifest.wasteList = manifest.wasteList.slice(0, 1)
  await openFinish(app, 'dunmar')
  await chooseOpinion(app, '危险废物', '接受')
  server.replyOnce('/tBussStorefacility/queryStoreLocationList', { status: 503 })
  await fill(app, '危险废物', { 设施名称: '2号贮存库' })
  await waste(app, '危险废物').getByLabel('贮存库位').click()
  await app.screen.getByRole('dialog', { name: '贮存库位' }).getByText('加载失败，点击重试').click()
  await app.screen.getByRole('option', { name: 'D区' }).click()
  await fill(app, '危险废物', { 设施名称: '1号贮存库' })
  await waste(app, '危险废物').getByLabel('接受量(吨)').fill('2')
  await app.tap('办结')
  await app.answer('请选择贮存库位')
  await fill(app, '危险废物', { 贮存库位: 'C区', 入厂管理: '年度复检报告' })
  await app.tap('办结')
  await app.answer(/移出量2.4吨，接收量范围：2.16 ~ 4.8/)
  await waste(app, '危险废物').getByLabel('接受量(吨)').fill('2.2')
  server.replyOnce(finish, { status: 502 })
  await app.tap('办结')
  await app.answer('没有收到服务器的答复')
  await app.tap('办结')
  await app.answer('上次提交没有收到答复', '再次提交')
  await app.answer('联单办结成功！')
  const [first, second] = server.requests(finish)
  expect(second).toEqual(first)
  expect(second).toMatchObject({ wasteList: [{ facilityid: 'TS2001', storagelocation: 'C区', reportName: '废矿物油年度复检报告', disposaltype: 'R9' }] })
})

test('in belmar the operator ends a transport by scanning the driver\'s code', async ({ app, server }) => {
  const manifest = twoWastes(server, 'belmar', { status: '3', sendstatus: '5', arrivetime: undefined })
  await app.signIn('operator', 'belmar', 'disposalunit')
  await app.tap('移入联单管理')
  await app.tap('联单办结')
  const time = app.screen.getByLabel('办结时间')
  const thisYear = (await time.inputValue()).slice(0, 4)
  await time.click()
  await app.screen.getByText(`${Number(thisYear) - 1}年`).click()
  await app.tap('确定')
  await chooseOpinion(app, '危险废物2', '拒收')
  await waste(app, '危险废物2').getByLabel('差异描述').fill('桶内有液体')
  await app.tap('办结')
  await app.answer('请先结束运输再进行办结')
  await app.tap('结束运输')
  await app.answer('请扫描司机出示的二维码！')

  await app.showCode(transportCode({ ...manifest, paperno: '1' }))
  await app.tap('扫描二维码')
  await app.answer('无效的二维码,请扫描司机出示的联单二维码!')
  await expect(app.screen.getByText('青A3D021')).toHaveCount(0)
  await app.showCode(transportCode(manifest))
  await app.tap('扫描二维码')
  await app.answer('运输单位为丙运危险品运输有限公司;运输车辆为青A3D021。')

  server.replyOnce('/tranManifest/finishOneTran', { code: 500, message: '联单不存在' })
  await app.tap('结束运输')
  await app.answer('是否确定结束联单')
  await app.answer('结束运输失败')
  await app.tap('结束运输')
  await app.answer('是否确定结束联单')
  await app.answer('结束运输成功！')
  await reportToPlatform(app, manifest)
  await app.tap('联单办结')
  await expect(app.screen.getByRole('button', { name: '已结束运输' })).toBeDisabled()
  await expect(app.screen.getByText('青A3D021')).toBeVisible()
  // The form keeps what was filled in before the transport ended, except for a finish time earlier than that.
  await expect(waste(app, '危险废物2').getByLabel('差异描述')).toHaveValue('桶内有液体')
  await expect(time).toHaveValue(new RegExp(`^${thisYear}`))
})

test('a manifest from the operator\'s own remote warehouse is finished without a report to the platform', async ({ app, page, server }) => {
  const manifest = twoWastes(server, 'belmar', { status: '3', sendstatus: '1', dataSource: '8', enterid: 'E2001' })
  manifest.wasteList = manifest.wasteList.slice(0, 1)
  await page.clock.install()
  await app.signIn('operator', 'belmar', 'disposalunit')
  await app.tap('内部联单管理')
  await app.tap('联单办结')
  const opened = await app.screen.getByLabel('办结时间').inputValue()
  await page.clock.fastForward('10:00')
  await app.showCode(transportCode(manifest))
  await app.tap('扫描二维码')
  await app.answer(/运输车辆为青A3D021/)
  await app.tap('结束运输')
  await app.answer('是否确定结束联单')
  await expect(app.screen.getByRole('button', { name: '已结束运输' })).toBeDisabled()
  await expect(app.screen.getByLabel('办结时间')).not.toHaveValue(opened)

  await chooseOpinion(app, '危险废物', '接受')
  await fill(app, '危险废物', { 设施名称: '1号贮存库' })
  server.replyOnce('/gpsPointController/endOutBound', { status: 503 })
  await app.tap('办结')
  await app.answer('联单办结成功！')
  await app.waitForScreen('tranmanifest')
  expect(manifest.status).toBe('5')
  expect(server.requests('/tBasTranManifest/sendManifest')).toEqual([])
})

test('the finish time of a manifest can\'t be earlier than the end of its transport', async ({ app, server }) => {
  twoWastes(server, 'pelvar')
  await openFinish(app, 'pelvar')
  const time = app.screen.getByRole('textbox', { name: '办结时间' })
  const thisYear = (await time.inputValue()).slice(0, 4)
  await time.click()
  await app.screen.getByText(`${Number(thisYear) - 1}年`).click()
  await app.tap('确定')
  await app.answer('办结时间不能小于运输结束时间')
  await expect(time).toHaveValue(new RegExp(`^${thisYear}`))
})

test('if the phone\'s clock is slow, the finish time is set to the arrival of the waste', async ({ app, page, server }) => {
  const { arrivetime } = twoWastes(server, 'pelvar')
  await page.clock.install({ time: '2020-01-01' })
  await openFinish(app, 'pelvar')
  await expect(app.screen.getByLabel('办结时间')).toHaveValue(arrivetime!)
})

test('a finish form left open overnight gets the new day as its finish time', async ({ app, page, server }) => {
  twoWastes(server, 'pelvar', { arrivetime: '2020-01-01 08:00:00' })
  await page.clock.install({ time: Date.now() - 86_400_000 })
  await openFinish(app, 'pelvar')
  await app.waitForScreen('finishCode')
  await page.clock.setSystemTime(Date.now())
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(app.screen.getByLabel('办结时间')).toHaveValue(new RegExp(`^${today()}`))
})

test('if the session expires at the finish, the user signs in again and continues with the same form', async ({ app, server }) => {
  const { wasteList } = twoWastes(server, 'pelvar')
  await openFinish(app, 'pelvar')
  for (const { wastename } of wasteList) {
    await chooseOpinion(app, wastename, '接受')
    await fill(app, wastename, { 设施名称: '1号贮存库' })
  }
  server.replyOnce(finish, { code: 100 })
  await app.tap('办结')
  await app.answer('登录超时，请重新登录')
  await app.fillIn('jyqy', demoPassword)
  await app.tap('登录')
  await app.tap('办结')
  await app.answer('联单办结成功！')
})

test('a manifest with weighed waste can\'t be finished in the app', async ({ app, server }) => {
  const manifest = twoWastes(server, 'morvek')
  manifest.wasteList[1].receivingno = 'CZ001'
  await openFinish(app, 'morvek')
  await app.answer('称重上传的联单，请到PC端操作办结！')
  await app.waitForScreen('disposalunit')
})

test('in ostrel a manifest with a single waste is finished on its own screen', async ({ app, server }) => {
  const manifest = twoWastes(server, 'ostrel')
  manifest.wasteList = manifest.wasteList.slice(0, 1)
  await openFinish(app, 'ostrel')
  await app.waitForScreen('finishOSTREL')
  await app.screen.getByRole('radio', { name: '接受' }).click()
  await app.choose('接收目的', '利用')
  await app.screen.getByLabel('接收量').fill('2.4')
  await app.choose('利用处置设施', '废矿物油再生装置')
  await expect(app.screen.getByLabel('利用处置方式')).toHaveValue('R9')
  await app.choose('包装类型', '圆桶')
  await app.screen.getByLabel('包装数量').fill('3')
  await app.screen.getByLabel('废物简称').fill('废机油')

  server.replyOnce('/tranManifest/tranfinish', { code: 500, message: '联单正在变更' })
  await app.tap('办结')
  await app.answer(/办结联单失败！.*联单正在变更/)
  await expect(app.screen.getByLabel('是否存在重大差异')).toHaveValue('无')
  await app.tap('办结')
  await app.answer('联单办结成功！')
  await app.waitForScreen('tranmanifest')
  expect(server.requests('/tranManifest/tranfinish').at(-1)).toMatchObject({ tranManifestId: manifest.id, receptionmass: '2.4', discrepancies: '1', disposaltype: 'R9', facilityname: '废矿物油再生装置', selfwastename: '废机油' })
  expect(manifest.status).toBe('5')
})

import type { App } from '../app'
import { Buffer } from 'node:buffer'
import { manifests } from '../../server/routes/manifests/manifests'
import { today } from '../../src/records/dates'
import { expect, test } from '../app'

const save = '/tBasTranManifestHandle/saveManifestHandle'

const chooseOn = (app: App, text: string) => app.card(text).getByRole('button', { name: '选择' }).click({ timeout: 2000 })

async function describeProducer(county: App) {
  await county.screen.getByLabel('产废单位').fill('东湖区旧仓库（无主废物）')
  await county.screen.getByLabel('单位地址').first().fill('东湖区旧厂街9号')
  await county.screen.getByLabel('联系人').first().fill('沈洁')
  await county.screen.getByLabel('联系电话').first().fill('13900080003')
  await county.screen.getByLabel('应急联系电话').fill('0660-5550119')
}

async function chooseUnits(county: App) {
  await county.screen.getByRole('textbox', { name: '运输单位' }).click()
  await chooseOn(county, '丙运危险品运输有限公司')
  await county.screen.getByRole('textbox', { name: '经营单位' }).click()
  await chooseOn(county, '乙港环保处置有限公司')
}

async function chooseWaste(county: App) {
  await county.screen.getByRole('textbox', { name: '危险废物' }).click()
  // The permit allows many wastes, and the list renders further ones only when the user scrolls.
  await expect(async () => {
    await county.screen.locator('.card').last().scrollIntoViewIfNeeded()
    await chooseOn(county, '废矿物油')
  }).toPass()
}

async function describeWaste(county: App) {
  await county.screen.getByLabel('废物俗称').fill('旧仓库废油')
  await county.screen.getByLabel('有害成分名称').fill('石油烃')
  await county.choose('形态', 'L液态')
  await county.choose('包装类型', '桶')
  await county.screen.getByLabel('包装数量').fill('4')
  await county.screen.getByLabel('转移量').fill('0.8')
}

test('a manifest that a county files for a producer passes all steps and opens by its national number', async ({ phone, server }) => {
  test.slow()
  const county = await phone('county', 'belmar', 'tranManageDeal')
  await county.tap('填领联单')
  await expect(county.screen.getByLabel('产废单位')).toHaveValue('东湖区生态环境分局')
  await describeProducer(county)
  await chooseUnits(county)
  await chooseWaste(county)
  await describeWaste(county)
  await county.screen.getByRole('textbox', { name: '危险特性' }).click()
  await county.screen.getByRole('checkbox', { name: 'T' }).click()
  await county.screen.getByRole('checkbox', { name: 'C' }).click()
  await county.tap('确定')
  await county.tap('保存')
  await county.waitForScreen('tranManageDeal')

  const [manifest] = manifests(server.db('belmar'))
  const { paperno, resPaperno } = manifest
  const carrier = await phone('carrier', 'belmar', 'transport')
  await carrier.tap(/待派遣联单/)
  await carrier.card(paperno).getByRole('button', { name: '派遣联单' }).click()
  await carrier.choose('司机', '马力')
  await carrier.choose('押运员', '高护')
  await carrier.choose('运输车辆', '青A3D056')
  await carrier.tap('派遣')
  await carrier.answer('派遣成功！')

  await county.open('tranManageDeal')
  await county.tap('查询')
  await county.card(paperno).getByRole('button', { name: '转移出库' }).click()
  await expect(county.screen.getByText('0.8吨')).toBeVisible()
  await county.tap('保存')
  await expect(county.card(paperno)).toContainText('待运输')

  const driver = await phone('driver', 'belmar', 'driver')
  await driver.tap('开启转移')
  await driver.card(paperno).getByLabel('经由地').fill('甲港高速')
  await driver.card(paperno).getByRole('button', { name: '开启转移' }).click()
  await driver.answer('开启转移成功！')

  const operator = await phone('operator', 'belmar', 'disposalunit')
  await driver.tap('运输二维码')
  await driver.card(paperno).getByRole('button', { name: '运输二维码' }).click()
  await operator.tap('移入联单管理')
  await operator.card(paperno).getByRole('button', { name: '联单办结' }).click()
  await operator.lookAt(driver.screen.getByRole('img', { name: '二维码' }))
  await operator.tap('扫描二维码')
  await operator.answer('运输单位为丙运危险品运输有限公司')
  await operator.tap('结束运输')
  await operator.answer('是否确定结束联单')
  await operator.answer('结束运输成功！')
  await operator.report()
  await operator.open('disposalunit')
  await operator.tap(/待办结联单/)
  await operator.card(paperno).getByRole('button', { name: '联单办结' }).click()
  await operator.screen.getByRole('radio', { name: '接受' }).first().click()
  for (const [field, option] of [['接受目的', '贮存'], ['是否存在重大差异', '无'], ['设施名称', '1号贮存库'], ['拟利用处置方式', 'R9']])
    await operator.choose(field, option)
  await operator.tap('办结')
  await operator.answer('联单办结成功！')
  await operator.report()

  await county.open('tranmanifestNational', { ldbh: resPaperno! })
  await expect(county.card('基本信息')).toContainText('东湖区旧仓库（无主废物）')
  await county.screen.getByRole('tab', { name: '接受信息' }).click()
  await expect(county.card('废物信息')).toContainText('接收量(吨)0.8')
})

test('the form keeps its values across all pickers, and choosing another operator clears only the waste', async ({ app, server }) => {
  await app.signIn('county', 'belmar', 'saveManageTran')
  await app.tap('保存')
  await app.answer('请输入产废单位地址')
  await expect(app.screen.getByLabel('单位地址').first()).toBeFocused()
  await describeProducer(app)
  await describeWaste(app)
  await app.screen.getByLabel('附件').setInputFiles({ name: '照片.png', mimeType: 'image/png', buffer: Buffer.from('x') })
  await expect(app.page.getByText('只能上传pdf文件，且不超过50MB').last()).toBeVisible()
  await app.screen.getByLabel('附件').setInputFiles({ name: '情况说明.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') })
  await expect(app.screen.getByText('情况说明.pdf')).toBeVisible()
  await chooseUnits(app)
  await expect.poll(() => app.screen.getByLabel('运输资质').evaluate(({ scrollHeight, clientHeight }) => scrollHeight - clientHeight)).toBe(0)
  await chooseWaste(app)

  await app.screen.getByRole('textbox', { name: '经营单位' }).click()
  await chooseOn(app, '北屿工业废物利用有限公司')
  await app.tap('保存')
  await app.answer('请选择危险废物')
  await app.screen.getByRole('textbox', { name: '危险废物' }).click()
  await chooseOn(app, '废油漆桶')
  await app.tap('保存')
  await app.waitForScreen('tranManageDeal')
  expect(server.requests(save)).toMatchObject([{
    manifest: { cunitname: '东湖区旧仓库（无主废物）', countrycode: '660101', cphone: '13900080003', yenterid: 'E3001', ylicense: expect.stringContaining('青交运管'), jenterid: 'E2003', buslicense: '6602020006', dataSource: '4' },
    manifestWaste: { wastecode: '900-041-49', dangerouschar: 'T,In', dangerouscharArr: ['T', 'In'], wastename: '旧仓库废油', waste: '石油烃', outnum: '0.8', unit: '3' },
    remarks: { fileId: expect.any(String) },
  }])
})

test('the time of a hand-over is sent without leading zeros', async ({ app, page, server }) => {
  const data = manifests(server.db('belmar')).find(({ dataSource, status }) => dataSource === '4' && status === '1')
  await page.clock.install({ time: new Date().setHours(9, 1, 0, 0) })
  await app.signIn('city', 'belmar', 'tranoutConfirm', { data })
  await expect(app.card('出库信息')).toContainText('吨')
  await app.tap('保存')
  await app.waitForScreen('tranManageDeal')
  expect(server.requests('/tBasTranManifestHandle/saveManageHandleOut')).toMatchObject([{ outtime: expect.stringMatching(/^[\d-]{10} 9:\d:\d/) }])
})

test('a manifest can be deleted before the waste leaves, and a search covers only the user\'s own area', async ({ app, server }) => {
  const path = '/tBasTranManifestHandle/manageHandle/1/5'
  await app.signIn('city', 'belmar', 'tranManageDeal')
  await app.card('待出库').getByRole('button', { name: '删除' }).click()
  await app.answer(/请确定是否删除该联单\s*\d+\s*废/)
  await expect(app.screen.locator('.card')).toHaveCount(1)
  await app.tap('查询')
  await expect.poll(() => server.requests(path).length).toBe(3)
  const [first, , last] = server.requests(path)
  expect(first).toMatchObject({ provincecode: '', citycode: '', areaCode: '', dataSource: '4' })
  expect(last).toMatchObject({ provincecode: '660000', citycode: '660100', countrycode: '', areaCode: '660100' })
})

test('a list that is reopened the next day includes the manifests of that day', async ({ app, page, server }) => {
  await page.clock.install({ time: Date.now() - 86_400_000 })
  await app.signIn('city', 'belmar', 'tranManageDeal')
  await app.tap('填领联单')
  await page.clock.setSystemTime(Date.now())
  await app.tap('返回')
  await expect.poll(() => server.requests('/tBasTranManifestHandle/manageHandle/1/5').at(-1)?.enddate).toBe(today())
})

import { manifests } from '../../server/routes/manifests/manifests'
import { manifestQuery } from '../../src/mobile/nationalDepartMent/manifests'
import { expect, test } from '../app'

test('a province sees an incoming manifest as soon as the producer has handed it over', async ({ phone, server }) => {
  const manifest = manifests(server.db('R37')).find(({ status, enterid, tranManifestType }) => status === '1' && enterid === 'E1001' && tranManifestType === '2')!
  const producer = await phone('producer', 'R37', 'productwaste')
  await producer.tap(/待处理联单/)
  await producer.card(manifest.paperno).getByRole('button', { name: '转移出库' }).click()
  for (const { wastename } of manifest.wasteList) {
    await producer.card(wastename).getByRole('button', { name: '选择' }).click()
    await producer.screen.getByRole('checkbox').first().click()
    await producer.tap('确定')
  }
  await producer.tap(/^(转移|确认)出库$/)
  await producer.answer('出库报送国家成功!')

  const province = await phone('province2', 'R37', 'nationaldepartment')
  await province.tap('跨省联单管理')
  const card = province.card(manifest.resPaperno!)
  await expect(card).toContainText('待运输')
  await province.page.route('**/getBillForKSAppDetails', route => route.fulfill({ json: { code: '500', message: '系统繁忙' } }), { times: 1 })
  await card.getByRole('button', { name: '详情' }).click()
  await province.tap('加载失败，点击重试')
  await expect(province.screen).toContainText(manifest.cunitname!)
  await province.screen.getByRole('tab', { name: '运输信息' }).click()
  await expect(province.screen).toContainText(manifest.platenumbe!)
  await province.tap('返回')
  await province.waitForScreen('tranmanifestKSAdmin')
})

test('the user\'s province is preset as the destination or, for outgoing manifests, as the origin', async ({ phone, server }) => {
  const app = await phone('province2', 'R37', 'tranmanifestKSAdmin')
  await app.screen.getByText('查询条件').click()
  await app.choose('联单类型', '移出联单')
  await expect(app.screen.getByRole('textbox', { name: '移出地' })).toHaveValue('云泽省')
  await app.tap('查询')
  await expect(app.screen.locator('.card, .van-empty').first()).toBeVisible()
  const [incoming, outgoing] = server.requests('/nationalDepartment/getTranprovince/1/5')
  expect(incoming).toMatchObject({ queryFlag: 1, ldlx: '1', jprovinceCode: '990000', provinceCode: '', areCode1: '990000' })
  expect(outgoing).toMatchObject({ queryFlag: 1, ldlx: '2', jprovinceCode: '', provinceCode: '990000', areCode: '990000' })
  expect(outgoing).not.toHaveProperty('areCode1')
})

test('a search sends the smallest chosen destination area, and at the national level none by default', () => {
  const area = (provinceCode = '', cityCode = '', countyCode = '') => ({ provinceCode, cityCode, countyCode, fixed: 0 })
  const filter = { manifestCode: '', lStartDate: '', lEndDate: '', cUnitName: '', jUnitName: '', manifeststatus: '', ldlx: '1', from: area() }
  expect(manifestQuery({ ...filter, to: area('660000', '660100') }, true, '660000')).toMatchObject({ jcityCode: '660100', areCode1: '660100' })
  const national = manifestQuery({ ...filter, to: area() }, true, '')
  expect(national).toMatchObject({ queryFlag: 1, ldlx: '1', areaCode: '' })
  expect(Object.keys(national)).not.toEqual(expect.arrayContaining(['areCode1']))
  expect(manifestQuery({ ...filter, from: area('660000'), to: area() }, false, '660000')).toMatchObject({ queryFlag: 0, areaCode: '660000', provinceCode: '660000' })
})

import type { User } from '../../src/shell/session'
import { authorityHomeOf } from '../../src/mobile/scan/goback'
import { expect, test } from '../app'

for (const [homeAddress, home] of [['460100', 'department'], ['320500', 'nationaldepartment'], ['000000', 'nationaldepartment']])
  test(`a regulator of area ${homeAddress} returns from a label to ${home}`, () => expect(authorityHomeOf({ homeAddress, userType: '1' } as User)).toBe(home))

test('a national label shows what its waste is, can be scanned from the screen, and leads to the ledger', async ({ app, phone }) => {
  await app.signIn('warehouse', 'belmar', 'warehouse')
  await app.showCode('{"ewmwb":"EWM10009"}')
  await app.tap('国家标签')
  await app.waitForScreen('printLabel')
  await expect(app.screen.getByText('甲城精密机械有限公司')).toBeVisible()

  const second = await phone('producer', 'belmar', 'productwaste')
  await second.lookAt(app.screen.getByRole('img', { name: '二维码' }))
  await second.tap('扫一扫')
  await second.waitForScreen('wasteInfoFromScan')
  await expect(second.screen.getByText('废酸洗液')).toBeVisible()

  await app.tap('台账信息')
  await expect(app.screen.getByText(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/)).toBeVisible()
  await app.tap('返回')
  await app.tap('返回')
  await app.waitForScreen('warehouse')

  // For waste in barrels, the national label shows the weight.
  await app.showCode('{"ewmwb":"EWM10005"}')
  await app.tap('国家标签')
  await expect(app.screen.getByText('0.72吨')).toBeVisible()
})

test('if the server rejects a label, the user is told the reason', async ({ app, server }) => {
  await app.signIn('warehouse', 'belmar', 'warehouse')
  server.replyOnce('/nationalQrCode/getWasteCodeInfo', { code: 101, message: '该标签已作废' })
  await app.showCode('{"ewmwb":"EWM10009"}')
  await app.tap('国家标签')
  await app.answer('该标签已作废')
  await app.waitForScreen('warehouse')

  server.replyOnce('/nationalQrCode/getFacilityInfo', { code: 101, message: '该设施已停用' })
  await app.showCode('{"ssewmwb":"SS1"}')
  await app.tap('国家标签')
  await app.answer('该设施已停用')

  server.replyOnce('/tEntEnterprise/getInfo', { code: 101, message: '该单位已注销' })
  await app.open('printLabel', { ewmwb: { enterid: 'E1001' } })
  await app.answer('该单位已注销')
})

test('a national label shows its hazards in order, and tells the user if it has no manifest', async ({ app, server }) => {
  const path = '/nationalQrCode/getNationalPaperno'
  server.replyOnce(path, { code: 200, data: '' })
  server.replyOnce(path, { code: 101, message: '该标签已作废' })
  await app.signIn('province', 'R37', 'printLabel', { ewmwb: { enterid: 'E1001', ewmwb: 'EWM10001', wxtx: 'T,C,In,X,I,R' } })
  await expect(app.screen.getByRole('figure')).toHaveText('危险特性毒性腐蚀性易燃性')
  await app.tap('转移联单')
  await app.answer('该二维码关联的联单信息不存在')
  await app.tap('转移联单')
  await app.answer('该标签已作废')
  await app.tap('台账信息')
  await app.waitForScreen('accountInfo')
  await app.tap('返回')
  await app.waitForScreen('printLabel')
})

import { manifests } from '../../server/routes/manifests/manifests'
import { transportCode } from '../../src/records/scannedCodes'
import { expect, test } from '../app'

test('a warehouse keeper can open the waiting manifests and several tiles, and go back from each', async ({ app, server }) => {
  await app.signIn('warehouse', 'belmar', 'rolepage')
  await app.tap('异地仓库')
  const [received, shipped] = ['receive', 'ship'].map(action => manifests(server.db('belmar')).find(({ manageWarehouseId, warehouseId, status }) =>
    action === 'receive' ? manageWarehouseId && status === '4' : warehouseId && status === '1')!)

  await app.tap(/^1.*待办结联单/)
  await expect(app.screen.getByText(received.paperno)).toBeVisible()
  await app.tap('返回')
  await app.tap(/^1.*待出库联单/)
  await expect(app.screen.getByText(shipped.paperno)).toBeVisible()
  await app.tap('返回')
  await app.waitForScreen('warehouse')

  for (const tile of ['添加入库台账', '查询库存', '立产立清台账', '商请申请', '通知公告', '企业自评', '企业考核查询', '企业用户信息']) {
    await app.tap(tile)
    await expect(app.screen).not.toHaveAttribute('data-screen', 'warehouse')
    await app.tap('返回')
    await app.waitForScreen('warehouse')
  }
})

test('a driver\'s code opens the hand-over only for a manifest that is waiting for one', async ({ app, server }) => {
  const manifest = manifests(server.db('belmar')).find(({ enterid, status }) => enterid === 'E6001' && status === '1')!
  await app.signIn('warehouse', 'belmar', 'warehouse')
  await app.showCode(transportCode({ ...manifest, paperno: '6601' }))
  await app.tap('司机二维码')
  await app.answer('无效的二维码,请确认该联单是否为【待出库】的联单')
  await app.showCode('https://example.com')
  await app.tap('司机二维码')
  await app.answer('无效的二维码,请扫描司机出示的联单二维码!')
  await app.showCode(transportCode(manifest))
  await app.tap('司机二维码')
  await app.waitForScreen('tranout')
  await expect(app.screen.getByText('废油漆桶')).toBeVisible()
})

test('a warehouse keeper can scan a label, and return from it to the home', async ({ app, page }) => {
  await app.signIn('warehouse', 'belmar', 'warehouse')
  await app.showCode('{"ewmwb":"EWM10007"}')
  await app.tap('省内标签')
  await app.waitForScreen('wasteInfoFromScan')
  await app.tap('返回')
  await app.waitForScreen('warehouse')
  await app.tap('国家标签')
  await app.waitForScreen('printLabel')
  await app.tap('返回')
  await app.waitForScreen('warehouse')
  await app.showCode('https://example.com/?ewmwb=1')
  await app.tap('国家标签')
  await expect(page.getByText('二维码无效。')).toBeVisible()
  await app.waitForScreen('warehouse')
})

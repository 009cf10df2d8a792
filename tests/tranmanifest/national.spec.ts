import { manifests } from '../../server/routes/manifests/manifests'
import { expect, test } from '../app'

const inProvince = '/national/commonBillList/getBillForDetails'
const crossProvince = '/national/commonBillList/getBillForKSAppDetails'

test('a scanned national number opens its manifest in three tabs, and "返回" leads back home', async ({ app, server }) => {
  const { resPaperno } = manifests(server.db('belmar')).find(({ status }) => status === '5')!
  await app.signIn('warehouse', 'belmar', 'warehouse')
  await app.showCode(JSON.stringify({ paperno: resPaperno }))
  await app.tap('国家标签')
  await app.waitForScreen('tranmanifestNational')
  await expect(app.screen.getByText(`联单编号：${resPaperno}`)).toBeVisible()
  await app.screen.getByRole('tab', { name: '运输信息' }).click()
  await expect(app.screen.getByRole('heading', { name: '第1承运人' })).toBeVisible()
  await app.screen.getByRole('tab', { name: '接受信息' }).click()
  await expect(app.screen.getByText('接受', { exact: true }).first()).toBeVisible()
  await app.tap('返回')
  await app.waitForScreen('warehouse')

  // Other codes have another name for the number, or contain only the number.
  for (const text of [JSON.stringify({ countryPlanNo: resPaperno }), resPaperno!]) {
    await app.showCode(text)
    await app.tap('国家标签')
    await expect(app.screen.getByText(`联单编号：${resPaperno}`)).toBeVisible()
    await app.tap('返回')
  }
})

test('a number is looked up in the province, then across provinces, and a failed lookup can be retried', async ({ app, page, server }) => {
  const { resPaperno } = manifests(server.db('R37')).find(({ tranManifestType }) => tranManifestType === '2')!
  const requestedPaths: string[] = []
  page.on('request', request => request.url().includes('commonBillList') && requestedPaths.push(new URL(request.url()).pathname.replace('/R37', '')))
  await app.signIn('province', 'R37')
  await page.route(`**${inProvince}`, route => route.abort(), { times: 1 })
  await app.open('tranmanifestNational', { ldbh: resPaperno! })
  await app.tap('加载失败，点击重试')
  await expect(app.screen.getByText(`联单编号：${resPaperno}`)).toBeVisible()
  expect(requestedPaths).toEqual([inProvince, inProvince, crossProvince])

  await app.open('tranmanifestNational', { ldbh: '404' })
  await expect(app.screen.getByText('没有找到该联单')).toBeVisible()
})

test('both spellings of a national manifest\'s fields are read, and its codes are shown in words', async ({ app, page }) => {
  const details = {
    countryPlanNo: 'G1',
    wfycdwlxrsj: '13900010001',
    fwycdwlxrsj: '13900010002',
    fwsz: [{ wxfwmc: '废酸', bzlx: '0', bz: 2, sfczzdcy: '4', sfczzdcyjs: '颜色不符', lyczfs: 'R6', qrlyczfs: 'D9' }],
    yssz: [{ ysgj: '1' }, { ysgj: '2' }, {}],
  }
  await page.route(`**${inProvince}`, route => route.fulfill({ json: { data: details } }))
  await app.signIn('province', 'R37', 'tranmanifestNational', { ldbh: 'G1' })
  const rows = app.screen.locator('.row')
  await expect(rows.filter({ hasText: '联系电话' }).last()).toContainText('13900010001 13900010002')
  await expect(rows.filter({ hasText: '包装方式' })).toContainText('袋 罐')
  await app.screen.getByRole('tab', { name: '运输信息' }).click()
  await expect(app.screen.getByRole('heading', { name: /承运人/ })).toHaveText(['第1承运人', '第2承运人', '第3承运人'])
  await expect(rows.filter({ hasText: '运输工具' })).toContainText(['汽车', '管道', '管道'])
  await app.screen.getByRole('tab', { name: '接受信息' }).click()
  await expect(rows.filter({ hasText: '是否存在重大差异' })).toContainText('颜色不符')
  await expect(rows.filter({ hasText: '拟利用处置方式' })).toContainText('D9')
})

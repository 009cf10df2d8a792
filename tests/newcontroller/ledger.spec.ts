import type { App } from '../app'
import { unrecordedWasteLabels } from '../../server/routes/legacy/labels'
import { expect, signInToFirstGeneration, test } from '../unloaded'

/** Accepts the date that a field suggests. */
async function takeDate({ screen }: App, field: string) {
  await screen.getByRole('textbox', { name: field }).click()
  const dialog = screen.getByRole('dialog', { name: field })
  await dialog.getByRole('button', { name: '确定' }).click()
  await expect(dialog).toBeHidden()
}

test('a producer records three scanned labels at once, and a self-disposal of part of the waste', async ({ app, server }) => {
  test.slow()
  await signInToFirstGeneration(app, 'producer', 'belmar', 'productionWaste')
  await app.showCode('https://example.cn')
  await app.tap('废物标签扫描')
  await app.answer('没有对应废物信息，请重新确认')
  await app.waitForScreen('productionWaste')

  for (const [index, { text }] of unrecordedWasteLabels.slice(0, 3).entries()) {
    await app.showCode(text)
    await app.tap(index ? '继续扫描' : '废物标签扫描')
    await app.waitForScreen('qrWasteDetailInformationPage')
    await app.waitForScreen('productionReadyInboundListPage')
    await expect(app.screen.locator('.card')).toHaveCount(index + 1)
  }
  await app.tap('批量入库')
  await app.tap('确定入库')
  await app.answer('请填写总入库量！', '确认')
  await app.screen.getByLabel('总入库量').fill('1.2')
  await app.tap('确定入库')
  await app.answer('批量入库成功！')

  // The total is split by the weights on the labels: 0.3, 0.5 and 0.2 tonnes.
  await app.tap('自处置出库')
  const entries = app.screen.getByRole('checkbox')
  await entries.filter({ hasText: '废切削液' }).first().click()
  await entries.filter({ hasText: '废矿物油' }).first().click()
  await app.tap('出库')
  await app.answer('请选择相同的废物俗称！', '确认')
  await entries.filter({ hasText: '废矿物油' }).first().click()
  await expect(app.screen).toContainText('已选1份入库记录0.6吨')
  await app.tap('出库')
  await takeDate(app, '出库时间')
  const quantity = app.screen.getByLabel('出库量')
  await quantity.fill('0.7')
  await app.tap('确定')
  await app.answer('出库量大于该危废当前库存剩余量！')
  await app.tap('出库')
  await quantity.fill('0.2')
  await app.tap('确定')
  await app.answer('出库成功！')
  const midnight = new Date().setHours(0, 0, 0, 0)
  expect(server.requests('/Chanfeioption/getStorehouse').at(-1)).toMatchObject({ ckl: '0.2', qx: '自处置', cksj: midnight - 8 * 3_600_000 })
  await app.tap('自处置出库')
  await expect(entries.filter({ hasText: '废切削液' }).first()).toContainText('0.4吨')

  // A label that was recorded can't be scanned again.
  await app.tap('返回')
  await app.showCode(unrecordedWasteLabels[0].text)
  await app.tap('废物标签扫描')
  await app.answer('没有对应废物信息，请重新确认')
})

test('one form records waste in tonnes, the other one takes kilograms and converts them', async ({ app, server }) => {
  test.slow()
  await signInToFirstGeneration(app, 'producer', 'belmar', 'productionWaste')
  await app.tap('添加入库')
  await app.tap('保存')
  await app.answer('请选择废物俗称')
  await app.choose('废物俗称', '废矿物油')
  await app.choose('贮存设施', '废油储罐')
  await expect(app.screen).toContainText('毒性')
  // The tank takes no activated carbon.
  await app.choose('废物俗称', '废活性炭')
  await app.tap('保存')
  await app.answer('请选择贮存设施')
  // A late reply about the previous waste adds no options.
  const facilities = '/Chanfeioption/getInboundFacilityInformation'
  const sendReply = server.holdReply(facilities)
  await app.choose('废物俗称', '废矿物油')
  await app.choose('废物俗称', '废活性炭')
  await app.receive(facilities, sendReply)
  await app.screen.getByRole('textbox', { name: '贮存设施' }).click()
  await expect(app.screen.getByRole('option')).toHaveText(['危险废物贮存库', /临时贮存点/])
  await app.screen.getByRole('option', { name: '危险废物贮存库' }).click()
  await app.screen.getByLabel('包装个数').fill('2')
  await app.screen.getByLabel('入库量').fill('1.5')
  const produced = app.screen.getByLabel('产生量')
  await expect(produced).toHaveValue('1.5')
  await produced.fill('')
  await app.screen.getByRole('radio', { name: '是' }).click()
  await app.screen.getByLabel('接收人').fill('何仓')
  await takeDate(app, '产生时间')
  await takeDate(app, '入库时间')
  server.replyOnce('/Chanfeioption/insertInboundInfo', { code: 500, message: '' })
  await app.tap('保存')
  await app.answer('您确定要提交本页内容吗？')
  await app.answer('入库失败，请重新入库！')
  await app.tap('保存')
  await app.answer('您确定要提交本页内容吗？')
  await app.answer('入库成功！')
  expect(server.requests('/Chanfeioption/insertInboundInfo').at(-1)).toMatchObject({ wastename: '废活性炭', facilityname: '危险废物贮存库', bzgs: '2', rkl: '1.5', csl: '1.5', isrealweight: '1', accounttype: 0 })

  await app.tap('贮存入库台账')
  await app.tap('保存')
  await app.answer('确定进行入库操作么？')
  await app.answer('请选择废物俗称！', '确认')
  await app.choose('废物俗称', '废酸洗液')
  await app.screen.getByLabel('入库量').fill('1234.5')
  await expect(app.screen.getByLabel('产生量')).toHaveValue('1.2345吨')
  await app.screen.getByLabel('接收人').fill('何仓')
  await app.choose('贮存设施', '废油储罐')
  await app.tap('保存')
  await app.answer('确定进行入库操作么？')
  await app.answer('保存入库台帐成功！')
  const sent = server.requests('/Chanfeioption/saveStorageInboundInfo').at(-1)!
  expect(sent).toMatchObject({ innum: '1234.5', createnum: 1.2345, packagetype: '', xzqh: '660101' })
  expect(new Date(sent.createtime).getTime()).toBe(new Date(sent.intime).getTime())

  await app.tap('自处置出库')
  await expect(app.screen.getByRole('checkbox').first()).toContainText('1.2345吨')
})

import type { App } from '../app'
import { batteryScanCodes } from '../../server/routes/batteries/batteryLabels'
import { manifests } from '../../server/routes/manifests/manifests'
import { planNumber } from '../../server/routes/plans/plans'
import { expect, test } from '../app'
import { system } from '../server/system'

const cards = (app: App) => app.screen.locator('.card')

/** The transfer point accepts a delivery. It has to enter its permit and where each battery comes from. */
async function accept(transferPoint: App) {
  await cards(transferPoint).first().getByRole('button', { name: '确认入库' }).click()
  await transferPoint.tap('保存')
  await transferPoint.answer('请选择许可证编号')
  await transferPoint.choose('许可证编号', '6601020018')
  await transferPoint.tap('保存')
  await transferPoint.answer('请填写来源!')
  for (const source of await transferPoint.screen.getByLabel('来源').all())
    await source.fill('东湖电动车行')
  await transferPoint.tap('保存')
  await transferPoint.answer('保存成功')
  await transferPoint.waitForScreen('batteryAccept')
}

for (const edition of ['falden', 'morvek'] as const) {
  test(`${edition}: a batch that the transfer point returned is accepted when it is sent again`, async ({ phone }) => {
    const outlet = await phone('outlet', edition, 'toBatteryUnit')
    const transferPoint = await phone('recycler', edition, 'disposalunit')

    async function send() {
      await outlet.tap('出库')
      await outlet.screen.getByRole('checkbox').nth(1).click()
      await outlet.tap('全部出库')
      await expect(outlet.screen.getByLabel('转运点名称')).toHaveValue('甲城蓄电池综合利用有限公司')
      await outlet.tap('确定')
      await outlet.answer('保存成功')
      await outlet.waitForScreen('toBatterySurplus')
      await expect(cards(outlet).first()).toContainText('待接收')
    }

    await outlet.tap('库存出库')
    await send()
    await transferPoint.tap('网点接收台账')
    await expect(cards(transferPoint).first()).toContainText('0.145吨')
    await cards(transferPoint).first().getByRole('button', { name: '退回' }).click()
    await transferPoint.waitForScreen('batteryReturn')
    await transferPoint.tap('退回')
    await transferPoint.answer('请输入退回原因')
    await transferPoint.screen.getByLabel('退回原因').fill('数量与实物不符')
    await transferPoint.tap('退回')
    await transferPoint.answer('退回成功')
    await expect(cards(transferPoint).first()).not.toContainText('0.145吨')

    await outlet.open('toBatteryUnit')
    await outlet.tap('库存出库')
    await expect(cards(outlet).first()).toContainText(/已退回.*退回原因数量与实物不符/s)
    await cards(outlet).first().getByRole('button', { name: '删除' }).click()
    await outlet.answer('是否确认删除')
    await outlet.answer('删除成功')
    await send()

    await transferPoint.open('disposalunit')
    await transferPoint.tap('网点接收台账')
    await accept(transferPoint)
    await expect(cards(transferPoint).first()).toContainText(/未出库.*0\.145吨.*11个.*0\.145吨/s)
    await outlet.open('toBatteryUnit')
    await outlet.tap('库存出库')
    await expect(cards(outlet).first()).toContainText(/已接收.*接受量0\.145吨接受数量11个/s)
  })
}

/** Dispatch, start and end of the transport are the same as for all waste, so they are sent to the server directly. */
test('R37: an outlet\'s batteries reach the operator, and their trace grows with each step', async ({ phone, server }) => {
  test.slow()
  const { as, dispatch, start, end } = system('R37', server)
  const outlet = await phone('outlet', 'R37')
  const transferPoint = await phone('recycler', 'R37', 'disposalunit')

  await outlet.showCode(batteryScanCodes[1].text)
  await outlet.tap('扫一扫')
  const form = outlet.screen.getByRole('dialog', { name: '添加电池' })
  await form.getByLabel('数量').fill('20')
  await form.getByLabel('来源').fill('顺达汽车维修')
  await form.getByRole('button', { name: '保存' }).click()
  await outlet.tap('保存完成')
  await outlet.answer('保存成功')
  await outlet.waitForScreen('toAccountListToqa')
  const batchNumber = (await cards(outlet).first().getByRole('heading').textContent())!.trim()

  /** Checks the stages that the batch's number leads to. */
  async function expectTrace(unit: string, ...stages: string[]) {
    const { data } = await as('dcwd')('web/tBasBatteryPointInbound/queryAllProcessByBatchnumber', { batchNumber })
    await outlet.open('rolepage')
    await outlet.open('betteryAccountInfo', { query: data, code: batchNumber })
    await expect(outlet.screen.getByRole('listitem').locator('strong')).toHaveText(stages)
    await expect(cards(outlet).first()).toContainText(`东湖电池回收网点 至 ${unit}`)
  }
  await expectTrace('东湖电池回收网点', '网点入库')

  await outlet.open('toBatterySurplusToqa')
  await outlet.tap('出库')
  // The two batches that were there before stay in stock.
  for (const weight of ['0.145吨', '0.098吨'])
    await outlet.screen.getByRole('checkbox').filter({ hasText: weight }).click()
  await outlet.tap('全部出库')
  await outlet.tap('确定')
  await outlet.answer('请选择转运点')
  await outlet.choose('转运点名称', '甲城蓄电池综合利用有限公司')
  await outlet.tap('确定')
  await outlet.answer('保存成功')
  await expectTrace('甲城蓄电池综合利用有限公司', '网点入库', '网点出库')

  await transferPoint.tap('网点接收台账')
  await accept(transferPoint)
  await expectTrace('甲城蓄电池综合利用有限公司', '网点入库', '网点出库', '转运点入库')

  await transferPoint.open('rolepage')
  await transferPoint.tap('转运点')
  await transferPoint.tap('联单填领')
  await cards(transferPoint).filter({ hasText: planNumber('5003') }).getByRole('button', { name: '联单填领' }).click()
  await transferPoint.screen.getByRole('checkbox').click()
  await transferPoint.tap('详情填领')
  await transferPoint.choose('运输单位', '丙运危险品运输有限公司')
  await transferPoint.screen.getByLabel('移出量').fill('0.31')
  await transferPoint.choose('包装类型', '圆桶')
  await transferPoint.screen.getByLabel('包装数量').fill('1')
  await transferPoint.tap('提交联单')
  await transferPoint.answer('联单提交成功！')
  await transferPoint.waitForScreen('tranmanifest')

  const [manifest] = manifests(server.db('R37'))
  expect(manifest).toMatchObject({ dataSource: '2', enterid: 'E5005' })
  await dispatch(manifest.id)
  await transferPoint.open('batteryTransfer')
  await transferPoint.tap('联单管理')
  await cards(transferPoint).filter({ hasText: manifest.paperno }).getByRole('button', { name: '转移出库' }).click()
  await transferPoint.tap('选择')
  await transferPoint.screen.getByRole('checkbox').filter({ hasText: '0.31吨' }).click()
  await transferPoint.tap('确定')
  await transferPoint.screen.getByLabel('出库部门经办人').fill('窦强')
  await transferPoint.screen.getByLabel('运送部门经办人').fill('罗运')
  await transferPoint.tap('转移出库')
  await transferPoint.answer('出库报送国家成功!')
  await transferPoint.waitForScreen('batteryTransfer')
  await expectTrace('甲城蓄电池综合利用有限公司', '网点入库', '网点出库', '转运点入库', '转运点出库')
  await transferPoint.open('batteryAccept')
  await expect(cards(transferPoint).first()).toContainText('全部出库')

  await start(manifest.id)
  await end(manifest.id)
  const operator = await phone('operator', 'R37', 'disposalunit')
  await operator.tap(/待办结联单/)
  await cards(operator).filter({ hasText: manifest.paperno }).getByRole('button', { name: '联单办结' }).click()
  await operator.screen.getByRole('radio', { name: '接受' }).first().click()
  for (const [field, option] of Object.entries({ 接受目的: '贮存', 设施名称: '1号贮存库', 拟利用处置方式: 'S' }))
    await operator.choose(field, option)
  await operator.tap('办结')
  await operator.answer('联单办结成功！')
  await expectTrace('乙港环保处置有限公司', '网点入库', '网点出库', '转运点入库', '转运点出库', '经营单位接收乙港环保处置有限公司')
})

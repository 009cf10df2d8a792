import type { App } from '../app'
import { expect, test } from '../app'

const cards = (app: App) => app.screen.locator('.card')

/** A transfer point checks what came: the permit under which it takes it, and where each battery comes from. */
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
  await transferPoint.isAt('batteryAccept')
}

for (const edition of ['falden', 'morvek'] as const) {
  test(`${edition}: a batch that came back reaches the transfer point at the second try`, async ({ phone }) => {
    const outlet = await phone('outlet', edition, 'toBatteryUnit')
    const transferPoint = await phone('recycler', edition, 'disposalunit')

    async function send() {
      await outlet.tap('出库')
      await outlet.screen.getByRole('checkbox').nth(1).click()
      await outlet.tap('全部出库')
      await expect(outlet.screen.getByLabel('网点名称')).toHaveValue('甲城蓄电池综合利用有限公司')
      await outlet.tap('确定')
      await outlet.answer('保存成功')
      await outlet.isAt('toBatterySurplus')
      await expect(cards(outlet).first()).toContainText('待接收')
    }

    await outlet.tap('库存出库')
    await send()
    await transferPoint.tap('网点接收台账')
    await expect(cards(transferPoint).first()).toContainText('0.145吨')
    await cards(transferPoint).first().getByRole('button', { name: '退回' }).click()
    await transferPoint.isAt('batteryReturn')
    await transferPoint.tap('退回')
    await transferPoint.answer('请输入退回原因')
    await transferPoint.screen.getByLabel('退回原因').fill('数量与实物不符')
    await transferPoint.tap('退回')
    await transferPoint.answer('退回成功')
    await expect(cards(transferPoint).first()).not.toContainText('0.145吨')

    await outlet.open('toBatteryUnit')
    await outlet.tap('库存出库')
    await expect(cards(outlet).first()).toContainText('已退回')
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

import { expect, test } from '../../app'

const oil = { wasteName: '废矿物油', wasteCode: '900-249-08', unit: '3', surplusNumber: '2' }

test('a picked entry needs a quantity within its stock, and is still picked when the picker opens again', async ({ app, page }) => {
  const open = () => app.open('Inbound', { waste: { waste: oil, tranmanifest: {} } })
  await app.signIn('producer', 'morvek', 'productwaste')
  await open()
  await app.tap('选择完毕')
  await expect(page.getByText('请至少选择一条废物数据')).toBeVisible()

  const entry = app.screen.locator('.selectable-card').nth(1)
  const quantity = entry.getByLabel('出库量')
  const number = await entry.locator('.row').first().textContent()
  await entry.getByRole('checkbox').click()
  for (const [typed, message] of [['', '请填写出库量'], ['0', '出库量必须大于0'], ['9999', '出库量大于剩余量']]) {
    await quantity.fill(typed)
    await app.tap('选择完毕')
    await app.answer(message)
    await expect(quantity).toBeFocused()
  }
  await quantity.fill('0.25')
  await app.tap('选择完毕')
  await app.waitForScreen('productwaste')

  await open()
  const first = app.screen.locator('.selectable-card').first()
  await expect(first.getByRole('checkbox')).toBeChecked()
  await expect(first).toContainText(number!)
  await expect(first.getByLabel('出库量')).toHaveValue('0.25')
})

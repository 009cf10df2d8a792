import { scanCodes } from '../../server/scanCodes'
import { expect, test } from '../app'

test('the national home opens a scanned manifest, and offers assessments only to administrators', async ({ phone }) => {
  const app = await phone('national', 'R37', 'nationaldepartment')
  await expect(app.screen.getByRole('button', { name: '规范化考核' })).toBeVisible()
  await app.showCode(scanCodes.find(({ text }) => text.includes('countryPlanNo'))!.text)
  await app.tap('扫一扫')
  await app.waitForScreen('tranmanifestNational')
  await expect(app.screen).toContainText('甲城精密机械有限公司')
  await app.tap('返回')
  await app.waitForScreen('nationaldepartment')

  const province = await phone('province2', 'R37', 'nationaldepartment')
  await expect(province.screen.getByRole('button', { name: '扫一扫' })).toBeVisible()
  await expect(province.screen.getByRole('button', { name: '规范化考核' })).toHaveCount(0)
})

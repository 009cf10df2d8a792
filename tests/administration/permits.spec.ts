import type { App } from '../app'
import { approvedMethods } from '../../server/routes/plans/permits'
import { hzgm } from '../../src/mobile/administration/tBasCerBase/capacity'
import { expect, test } from '../app'

async function audit(app: App, licenseNo: string, result: string, opinion = '') {
  await app.card(licenseNo).first().getByRole('button', { name: '审核' }).click()
  await app.screen.getByRole('radio', { name: result, exact: true }).click()
  await app.screen.getByLabel('校对意见').fill(opinion)
  await app.tap('保存')
}

test('a permit is approved by the city, then by the province, and its operator can read both decisions', async ({ phone }) => {
  const city = await phone('city2', 'belmar', 'tBasCerBase')
  await audit(city, '6602010031', '通过', '设施已核实')
  await expect(city.page.getByText('校核成功')).toBeVisible()
  await city.waitForScreen('tBasCerBase')
  await expect(city.card('6602010031').first()).toHaveCount(0)

  const province = await phone('province', 'belmar', 'tBasCerBase')
  await audit(province, '6602010031', '通过')
  await expect(province.page.getByText('校核成功')).toBeVisible()

  const operator = await phone('operator', 'belmar', 'tBasCerBaseCompany')
  await expect(operator.card('6602010031').first()).toContainText('是否启用启用')
  await operator.card('6602010031').first().getByRole('heading').click()
  await operator.screen.getByRole('tab', { name: '校验信息' }).click()
  await expect(operator.screen.locator('.facts')).toContainText([/通过.*朱海涛.*设施已核实/, /通过.*卫国/])
  await expect(operator.screen.getByRole('button', { name: '保存' })).toHaveCount(0)
  await operator.tap('返回')
  await operator.waitForScreen('tBasCerBaseCompany')
})

test('the audit of a permit is only offered to the authority whose turn it is', async ({ phone, server }) => {
  const direct = await phone('direct', 'belmar', 'tBasCerBase')
  await audit(direct, '6602020011', '不通过')
  await direct.answer('请输入审核意见！')
  expect(server.requests('/tCerCerbase/saveAuditInfo')).toHaveLength(0)

  for (const [who, edition, buttonCount] of [['city', 'belmar', 0], ['province', 'belmar', 1], ['county2', 'belmar', 0], ['province', 'falden', 0]] as const) {
    const app = await phone(who, edition, 'tBasCerBase')
    await expect(app.screen.locator('.card, .van-empty').first()).toBeVisible()
    await expect(app.screen.getByRole('button', { name: '审核', exact: true })).toHaveCount(buttonCount)
  }
})

test('the list first shows the permits that await this authority, and all once the status is cleared', async ({ phone, server }) => {
  const app = await phone('city2', 'belmar', 'tBasCerBase')
  await expect(app.screen.locator('.card')).toHaveCount(2)
  expect(server.requests('/tCerCerbase/1/5')[0]).toMatchObject({ areaCode: '660200', provinceCode: '', cityCode: '660200', licenseStatus: '1', cerbasetype: '1' })
  await app.screen.getByText('查询条件').click()
  await app.screen.getByRole('textbox', { name: '审核状态' }).click()
  await app.tap('清除')
  await app.tap('查询')
  await expect(app.card('6602010012').first()).toBeVisible()
  // A permit whose `cerbasetype` differs from that of the waiting ones.
  await expect(app.card('6602020006').first()).toBeVisible()
  await app.screen.getByText('查询条件').click()
  await app.choose('审核状态', '已提交，待市级审核')
  await app.tap('查询')
  await expect.poll(() => server.requests('/tCerCerbase/1/5').at(-1)).toMatchObject({ licenseStatus: '1', cerbasetype: '1' })
})

test('a saved audit appears in the permit\'s history, and its form disappears', async ({ phone }) => {
  const app = await phone('city2', 'belmar')
  await app.open('tBasApplyResult', { cerbase: { id: 'L6602010031', licenseNo: '6602010031', licenseStatus: '1' } })
  await app.tap('保存')
  await app.answer('请选择审核结果!')
  await app.screen.getByRole('radio', { name: '不通过' }).click()
  await app.tap('保存')
  await app.answer('审核不通过时，请填写审核意见！')
  await app.screen.getByLabel('审核意见').fill('缺少应急预案')
  await app.tap('保存')
  await app.answer('审核成功!')
  await expect(app.screen.locator('.facts')).toContainText('缺少应急预案')
  await expect(app.screen.getByRole('button', { name: '保存' })).toHaveCount(0)
})

test('the approved quantities of a permit are added up by unit and by kind', ({ server }) => {
  const [method] = approvedMethods(server.db('belmar'))
  const rows = [['1', 'T', '100'], ['2', 'T', '50.1'], ['2', 'T', '0.2'], ['1', 'C', '20']]
    .map(([type, measureunit, num]) => ({ ...method, type, measureunit, num }))
  expect(hzgm(rows)).toEqual({ sumT: 150.3, sumC: 20, sumDisposal: 100, sumUtilize: 50.3, sumStorage: 0, sumDanger: 150.3, sumMedical: 0 })
})

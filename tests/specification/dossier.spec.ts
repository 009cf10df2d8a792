import { withDisposal } from '../../src/mobile/specification/enterpriseInfo/dossier'
import { expect, test } from '../app'

test('the treated quantities of a waste are added up exactly, and each method is listed once', () => {
  const waste = { lsbh: 1 as any, fwmc: '废矿物油', fwdm: '900-249-08', csl: 1, ylzcsl: 0, ljzcsl: 0 }
  const part = (nblsbh: string, sl: number, czfs: string) => ({ nblsbh, sl, czfs })
  expect(withDisposal([waste], { bdwly: [part('1', 0.1, 'R9'), part('2', 5, 'D10'), part('1', 0.2, 'R9'), part('1', 1, 'D9')], wdwly: null })).toEqual([
    { ...waste, bdwccsl: 1.3, bdwccMethod: 'R9,D9', wdwlycsl: 0, wdwlyMethod: '' },
  ])
})

test('an enterprise sees last year\'s wastes and problems in its dossier, and a retry where loading failed', async ({ phone, server }) => {
  const app = await phone('assessed', 'R37', 'specificationIndex')
  await app.tap(/一企一档/)
  await expect(app.screen.getByRole('button', { name: '查询条件' })).toHaveCount(0)
  server.replyOnce('/nationalDepartment/getHgenWasteList/1/100', { code: '500', message: '系统繁忙' })
  await app.tap(/甲城食品包装有限公司/)
  await expect(app.screen.getByText(String(new Date().getFullYear() - 1))).toBeVisible()
  await expect(app.screen.getByRole('button', { name: '2 近一年没有组织应急演练' })).toBeVisible()
  await expect(app.screen.getByText('无数据')).toHaveCount(0)
  await app.tap('加载失败，点击重试')
  await app.tap(/废油墨/)
  await expect(app.screen.getByRole('dialog')).toContainText('900-299-12')
  await app.screen.getByRole('dialog').getByRole('button', { name: '关闭' }).last().click()
  await app.page.route('**/getProblemImgList/*', route => route.abort(), { times: 1 })
  await app.tap(/近一年没有/)
  await app.screen.getByRole('dialog').getByRole('button', { name: '加载失败，点击重试' }).click()
  const photo = app.screen.getByRole('dialog').getByRole('img', { name: '照片1' })
  await expect.poll(() => photo.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0)
})

test('the register first lists producers and operators, and after a search only the chosen kind', async ({ phone, server }) => {
  const app = await phone('inspector1', 'R37', 'enterpriseIndex')
  await expect(app.screen.getByText('甲城精密机械有限公司')).toBeVisible()
  await app.tap('查询条件')
  await app.screen.getByRole('radio', { name: '经营单位' }).click()
  await app.screen.getByLabel('关键字搜索').press('Enter')
  await expect(app.screen.getByText('甲城精密机械有限公司')).toBeHidden()
  await app.tap(/乙港环保处置有限公司/)
  await expect(app.screen.getByText('利用处置能力')).toBeVisible()
  const sentFilters = server.requests('/nationalDepartment/getNationalEnter/1/10').map(({ sfwfcsy, sfwfjy }) => [sfwfcsy, sfwfjy])
  expect(sentFilters).toEqual([['1', '1'], ['0', '1']])
})

test('an operator\'s dossier shows accepted and secondary wastes with their quantities and units', async ({ phone, server }) => {
  const app = await phone('inspector1', 'R37', 'enterpriseIndex')
  server.replyOnce('/nationalDepartment/getCerbaseReportNewWaste', { code: '200', data: [
    { fwmc: '焚烧飞灰', fwlb: '772-003-18', csl: '2.5', xt: '固态' },
    { fwmc: '废滤袋', fwdm: '900-041-49', jsl: 3, xtmc: '固态' },
    { fwmc: '废树脂', fwdm: '900-015-13', jsl: null, xtmc: '固态' },
  ] })
  await app.tap(/乙港环保处置有限公司/)
  for (const [waste, quantity] of [['废油漆桶', /900-041-49接受量\d+桶/], ['焚烧飞灰', '772-003-18产生量2.5吨形态固态'], ['废滤袋', '900-041-49接受量3吨形态固态'], ['废树脂', '900-015-13接受量–形态固态']] as const) {
    await app.screen.getByRole('button', { name: waste }).click()
    const sheet = app.screen.getByRole('dialog', { name: waste })
    await expect(sheet).toContainText(quantity)
    await sheet.getByRole('button', { name: '关闭' }).last().click()
  }
})

import { expect, test } from '../app'

const year = new Date().getFullYear()
const own = { areaCode: '660000', provinceCode: '660000', cityCode: '660100', countyCode: '' }

const tables = [
  { screen: 'cfInfoQueryList', path: 'queryCfInfoList', first: { year: year - 1, ...own }, headers: ['地区', '产生量（万吨）', '企业数', '自建设施企业数', '自建设施能力（吨/年）'] },
  { screen: 'manifestInfoQueryList', path: 'queryManifestInfoList', first: { year, ...own }, headers: ['地区', '移入量（万吨）', '移出量（万吨）'] },
  { screen: 'jyUtilizeInfoQueryList', path: 'jyUtilizeInfoQuery', first: { year: year - 1, czlyfs: '', ...own }, headers: ['地区', '利用处置方式', '企业数', '核准规模（吨/年）', '实际量（吨）'] },
  { screen: 'jyWasteInfoQueryList', path: 'jyUtilizeInfoQuery', first: { year: year - 1, czlyfs: '', ...own }, headers: ['地区', '利用处置方式', '企业数', '核准规模（吨/年）', '实际量（吨）'] },
]

for (const { screen, path, first, headers } of tables) {
  test(`${screen} opens with the data of the user's own area`, async ({ app, server }) => {
    await app.signIn('city', 'R37', screen)
    await expect(app.screen.getByRole('columnheader')).toHaveText(headers)
    await expect(app.screen.getByRole('row').nth(1)).toContainText(/(东湖|西岭)区/)
    expect(server.requests(`/analysisSummaryController/${path}`)[0]).toEqual(first)
  })
}

test('operators can be filtered by a whole category of treatment methods, in the whole province', async ({ app, server }) => {
  await app.signIn('province', 'R37', 'jyUtilizeInfoQueryList')
  await app.tap(/查询条件/)
  await app.screen.getByRole('textbox', { name: '利用处置方式' }).click()
  await app.screen.getByRole('option', { name: '利用', exact: true }).click()
  await app.tap('查询')
  await expect(app.screen.getByRole('row', { name: 'D10焚烧' })).toHaveCount(0)
  await expect(app.screen.getByRole('row', { name: 'R9' })).toContainText('15000')
  expect(server.requests('/analysisSummaryController/jyUtilizeInfoQuery').at(-1)).toMatchObject({ czlyfs: 'U', areaCode: '660000', cityCode: '' })
})

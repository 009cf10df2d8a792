import type { App } from '../app'
import { expect, test } from '../app'

const card = (app: App, title: string) => app.screen.locator('.card').filter({ has: app.page.getByRole('heading', { name: title }) })
const figure = (app: App, title: string, label: string) => card(app, title).locator('.row').filter({ hasText: label }).locator('.value')

async function search(app: App, year: string) {
  await app.choose('年份', year)
  await app.tap('查询')
}

test('the charts show the same quantities as the figures, and say if a year has no data', async ({ app }) => {
  await app.signIn('province', 'R37', 'wfcsStatistics')
  const year = new Date().getFullYear()
  await search(app, String(year))
  await expect(app.screen.getByRole('textbox', { name: '年份' })).not.toBeInViewport()
  const chart = card(app, '产生/处置情况对比').getByRole('img')
  await expect(chart).toHaveAccessibleName(/甲城市.*乙港市/)
  const [arisen, treated] = (await chart.getAttribute('aria-label'))!.split('；').map(text => [...text.matchAll(/ ([\d.]+) 吨/g)].reduce((sum, [, tonnes]) => sum + Number(tonnes), 0))
  const valueOf = async (label: string) => {
    const value = figure(app, '危废产生源', label)
    await expect(value).toHaveText(/\d/)
    return Number(await value.textContent())
  }
  expect(arisen).toBeGreaterThan(0)
  expect(arisen).toBeCloseTo(await valueOf('产生量(吨)'), 6)
  expect(treated).toBeCloseTo(await valueOf('内部利用处置量(吨)') + await valueOf('委外利用处置量(吨)'), 6)
  expect(await valueOf('上年底剩余贮存量(吨)') + arisen - treated).toBeCloseTo(await valueOf('本年底剩余贮存量(吨)'), 6)

  await app.choose('年份', '2020')
  await expect(app.screen.locator('.card')).toHaveCount(0)
  await app.tap('查询')
  await expect(card(app, '产生/处置情况对比')).toContainText('2020年没有数据')
  await expect(figure(app, '危废产生源', '产生量(吨)')).toHaveText('0')
})

test('the chosen area is sent to each service, failed figures show a dash, and late replies are ignored', async ({ app, server }) => {
  await app.signIn('county', 'R37', 'wfcsStatistics')
  await app.tap('查询')
  await app.answer('请输入年份')
  expect(server.requests('/analysisSummaryController/selectPie')).toHaveLength(0)

  // A county's user may also see the other counties of the city.
  await app.screen.getByRole('textbox', { name: '行政区划' }).click()
  await app.screen.getByText('西岭区', { exact: true }).click()
  const sendReply = server.holdReply('/analysisSummaryController/selectAs', { code: 200, data: { csl: 1 } })
  await search(app, '2025')
  await expect.poll(() => server.requests('/tBasTranManifest/getTranManifestNum')).toEqual([expect.objectContaining({ year: '2025', areaCode: '660102', provincecode: '660000', citycode: '660100', countrycode: '660102' })])
  expect(server.requests('/analysisSummaryController/selectRow')).toEqual([expect.objectContaining({ provinceCode: '', cityCode: '', countyCode: '660102' })])

  server.replyOnce('/analysisSummaryController/selectAs', { code: 500, message: '统计服务繁忙' })
  await app.tap('查询')
  await app.answer('统计服务繁忙')
  await app.receive('/analysisSummaryController/selectAs', sendReply)
  await expect(figure(app, '危废产生源', '产生量(吨)')).toHaveText('–')
})

test('each embedded report is opened with its own parameters for the year, the area and the user', async ({ app }) => {
  await app.signIn('city', 'R37', 'wflyStatistics')
  await expect(app.page.locator('iframe')).toHaveCount(0)
  const queryOf = async (tab: string) => {
    await app.screen.getByRole('tab', { name: tab }).click()
    const frame = app.screen.locator(`iframe[title="${tab}"]`)
    await expect(frame.contentFrame().getByRole('heading')).toContainText('2021年')
    return new URL((await frame.getAttribute('src'))!).searchParams
  }
  const areas = await queryOf('按地区')
  expect(['year', 'col2', 'dm3', 'col1', 'dm2', 'dm1'].map(name => atob(areas.get(name)!))).toEqual(['2021', 'b.county_code', '660100', 'b.county_code', '660100', ''])
  expect((await queryOf('按行业')).get('nd')).toBe('2021')
  expect((await queryOf('按废物类别')).get('userName')).toBe('shi')
  await app.choose('年份', '2022')
  await expect(app.page.locator('iframe')).toHaveCount(0)
})

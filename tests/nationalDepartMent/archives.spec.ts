import { expect, test } from '../app'

const firstPage = '/nationalDepartment/getNationalEnter/1/5'

test('an enterprise is found by name across all provinces, and its dossier leads back to the results', async ({ phone, server }) => {
  const app = await phone('national', 'R37', 'nationaldepartment')
  await app.tap('企业档案')
  await expect(app.screen.locator('.card').first()).toContainText('宁都市')
  await app.screen.getByText('查询条件：宁都市').click()
  await app.screen.getByLabel('单位名称').fill('泉东华达制药')
  await app.choose('企业类型', '危废企业')
  await app.tap('查询')
  await expect(app.screen.locator('.card')).toHaveCount(1)
  expect(server.requests(firstPage)).toEqual([
    expect.objectContaining({ dwszsf: '110000', sfwfcsy: '' }),
    expect.objectContaining({ dwszsf: '', sfwfcsy: '1', sfwfjy: '', sfyfcsy: '' }),
  ])

  await app.screen.locator('.card').click()
  await expect(app.screen).toContainText('企业类型危废产生源')
  await app.screen.getByRole('tab', { name: '管理' }).click()
  await expect(app.card('管理计划年度2023')).toContainText('详细信息')
  await expect(app.screen).toContainText('泉东华达制药有限公司')
  await app.screen.getByRole('tab', { name: '许可证' }).click()
  await expect(app.screen).toContainText('没有经营许可证')
  await app.tap('返回')
  await app.waitForScreen('enterSelectarchivesNational')
  await expect(app.screen.locator('.card')).toHaveCount(1)
})

test('the default province of a list is shown as soon as the area names have loaded', async ({ phone, server }) => {
  const app = await phone('national', 'R37')
  await app.page.addInitScript(() => localStorage.removeItem('areacode'))
  const sendReply = server.holdReply('/codeList/areaCode')
  await app.page.reload()
  await app.open('enterSelectarchivesNational')
  await expect(app.screen.locator('.card').first()).toBeVisible()
  sendReply()
  await expect(app.screen.getByText('查询条件：宁都市')).toBeVisible()
  await app.tap('清除条件')
  await expect(app.screen.getByText('查询条件', { exact: true })).toBeVisible()
  expect(server.requests(firstPage)).toMatchObject([{ dwszsf: '110000' }, { dwszsf: '' }])
})

test('a provincial account sees only enterprises of its own province', async ({ phone, server }) => {
  const app = await phone('province2', 'R37', 'enterSelectarchivesNational')
  await expect(app.screen.locator('.card').first()).toContainText('云泽省')
  await app.screen.getByText('查询条件').click()
  await app.screen.getByLabel('行政区划').click()
  await expect(app.screen.getByText('丁山市', { exact: true })).toBeVisible()
  await expect(app.screen.getByText('甲城市', { exact: true })).toHaveCount(0)
  expect(server.requests(firstPage)).toEqual([expect.objectContaining({ dwszsf: '990000' })])
})

test('enterprises in a reply are shown despite its error code, and a reply without data can be retried', async ({ phone, server }) => {
  const enterprise = { qybh: 'E1', dwmc: '测试企业' }
  server.replyOnce(firstPage, { code: 500, message: '部分数据缺失', data: { result: [enterprise], recordCount: 1 } })
  const app = await phone('national', 'R37', 'enterSelectarchivesNational')
  await expect(app.screen.locator('.card')).toContainText('测试企业')

  for (const failure of [{ code: 500, message: '系统繁忙' }, { status: 503 }]) {
    server.replyOnce(firstPage, failure)
    await app.tap('查询')
    await expect(app.screen.locator('.card, .van-empty')).toHaveCount(0)
    await app.tap('加载失败，点击重试')
    await expect(app.screen.locator('.card').first()).toContainText('统一社会信用代码')
  }
  await expect(app.page.getByRole('alertdialog')).toHaveCount(0)
})

import { basicInformation } from '../../server/routes/assessments/basicInformation'
import { expect, test } from '../app'

const list = '/tBasNationalStandardized/1/10'
const information = '/tStandardizedAssessmentEnterpriseController/list'

test('a search for enterprises also applies the chosen conditions whose fields are hidden by now', async ({ phone, server }) => {
  const app = await phone('inspector2', 'R37', 'specificationIndex')
  await app.tap(/企业评估/)
  await app.screen.getByRole('radio', { name: '生态环境管理部门评估' }).click()
  await app.screen.getByLabel('评估级别').click()
  await app.screen.getByRole('dialog').getByText('国家级').click()
  await app.screen.getByRole('radio', { name: '未评估' }).click()
  await expect(app.screen.getByRole('textbox', { name: '评估级别' })).toHaveValue('国家级')
  await app.tap('确定')
  await expect(app.screen.getByText('共有符合条件企业0家')).toBeVisible()
  await expect(app.screen.getByText('查询条件：未评估、生态环境管理部门评估、国家级')).toBeVisible()
  expect(server.requests(list)).toEqual([
    { dwmc: '', queryFlag: '1', areaCode: '660100', sfzd: 0, level: '000000', standStatus: 1, pgzt: 2, staFlag: '', checkerName: '' },
  ])

  await app.tap('查询条件')
  await app.tap('确定')
  await expect(app.card('甲城电镀中心有限公司').getByRole('button', { name: '填报' })).toBeVisible()
  await expect(app.card('甲城精密机械有限公司').getByRole('button', { name: '填报' })).toBeHidden()
  await app.card('甲城精密机械有限公司').getByRole('button', { name: '叶湖/东湖区生态环境分局评估' }).click()
  await expect(app.screen.getByRole('link', { name: /1380008/ })).toBeVisible()
})

test('an enterprise sees only itself in the list of enterprises', async ({ phone, server }) => {
  const app = await phone('assessed', 'R37', 'specificationIndex')
  await app.tap(/企业评估/)
  await expect(app.screen.locator('.card')).toHaveCount(1)
  await expect(app.screen.getByRole('button', { name: '查询条件' })).toBeHidden()
  expect(server.requests(list)[0]).toMatchObject({ dwmc: '甲城食品包装有限公司', areaCode: '', sfzd: 0 })
})

test('before an assessment, the year\'s basic information must be submitted, with the position and a photo of the gate', async ({ phone, server }) => {
  const app = await phone('inspector2', 'R37', 'specificationIndex')
  server.replyOnce(information, { code: '500', message: '系统繁忙' })
  await app.open('businessEstimate')
  await app.card('云溪铅锌矿业有限公司').getByRole('button', { name: '填报' }).click()
  await app.answer('系统繁忙')
  await expect(app.screen.getByRole('button', { name: '立即提交' })).toBeDisabled()
  await app.tap('加载失败，点击重试')

  await expect(app.screen.getByLabel('行业类别')).toHaveValue('铅锌矿采选')
  await expect(app.screen.getByLabel('经度')).toHaveValue(/^116/)
  await app.screen.getByRole('tab', { name: '评估记录' }).click()
  await app.answer('请提交完企业基本信息后再进行规范化评估！')
  await app.tap('立即提交')
  await app.answer('企业类型不能为空！')
  await app.choose('企业类型', '重点产废单位')
  for (const [facility, choice] of [['利用', '有'], ['处置', '无']])
    await app.screen.getByRole('radiogroup', { name: `有无自建危险废物${facility}设施` }).getByRole('radio', { name: choice }).click()
  await app.tap('立即提交')
  await app.answer('请上传单位门口照片！')
  await app.screen.getByLabel('添加照片').setInputFiles('public/icon.svg')
  await expect(app.screen.getByRole('button', { name: '照片1', exact: true })).toBeVisible()
  await app.tap('立即提交')

  await app.waitForScreen('businessEstimateDetail')
  expect(server.requests('/tBasNationalStandardized/saveEnterPrise')).toMatchObject([{ hylbName: '铅锌矿采选', status: 1 }])
  await expect(app.card('企业基本信息')).toContainText('企业类型重点产废单位')
  const year = String(new Date().getFullYear())
  expect(basicInformation(server.db('R37')).filter(({ enterId, years }) => enterId === 'E1005' && years === year))
    .toMatchObject([{ qylx: '1', utilizeHave: '1', disposalHave: '0', fileList: [{ filePath: expect.any(String) }] }])
  await app.tap('返回')
  await app.waitForScreen('businessEstimate')
})

for (const [address, reply] of Object.entries({ 'is on no map': { code: 200, data: null }, 'can\'t be looked up': { status: 503 } })) {
  test(`the assessor's position is filled in for an enterprise whose address ${address}`, async ({ phone, server }) => {
    const app = await phone('national', 'R37', 'specificationIndex')
    const year = new Date().getFullYear()
    const enterprises = basicInformation(server.db('R37'))
    enterprises.splice(enterprises.findIndex(({ enterId, years }) => enterId === 'E1014' && years === String(year)), 1)
    server.replyOnce('/admin/getLocation', reply)
    await app.open('businessEstimateAdd', { businessInfo: { enterId: 'E1014', dwmc: '河东印刷包装有限公司', dwdz: '宁都市河东区印厂路15号' } })
    await expect(app.screen.getByLabel('经度')).toHaveValue('116.42')
  })
}

test('an enterprise opened from an assessment gets its missing details from this year\'s information', async ({ phone }) => {
  const app = await phone('inspector2', 'R37', 'specificationIndex')
  await app.open('businessEstimateDetail', { item: { enterId: 'E7001', name: '甲城食品包装有限公司', years: '2020' } })
  const card = app.card('企业基本信息')
  await expect(card).toContainText('甲城食品包装有限公司')
  await expect(card).toContainText('所在区县青岚省甲城市西岭区')
  await app.screen.getByRole('button', { name: '排查问题 1' }).click()
  await expect(app.screen.getByRole('dialog')).toContainText('3个废油桶没有粘贴标签')
})

test('in January, last year\'s assessment still leads to the enterprise\'s address and its place on the map', async ({ phone }) => {
  const app = await phone('inspector2', 'R37')
  const year = new Date().getFullYear()
  await app.page.clock.install({ time: new Date(year + 1, 0, 5) })
  await app.open('businessEstimateDetail', { item: { enterId: 'E7001', name: '甲城食品包装有限公司', years: String(year) } })
  await expect(app.card('企业基本信息')).toContainText('食品园3号')
  await app.tap('修改本年度基础信息')
  await expect(app.screen.getByRole('application', { name: '地图' }).locator('.map-pin')).toBeVisible()
  await expect(app.page.getByRole('alertdialog')).toHaveCount(0)
})

test('last year\'s figures come from the national register, and are 0 for an enterprise of which only a branch has reported', async ({ phone, server }) => {
  const app = await phone('inspector2', 'R37', 'specificationIndex')
  server.replyOnce('/nationalDepartment/getHgenDisposal', { code: '200', data: { wdwly: [{ sl: '1.5' }, { sl: 2.25 }] } })
  // The register spells the name without the space.
  await app.open('businessEstimateDetail', { item: { enterId: 'E1001', dwmc: '甲城精密机械有限公司 ' } })
  const figures = app.card('危险废物基本情况')
  await expect(figures).toContainText('委托利用量3.7500吨')
  await expect(figures).toContainText(/危险废物产生量[1-9][\d.]*吨/)
  await figures.getByRole('button', { name: '1 废矿物油' }).click()
  await expect(app.screen.getByRole('dialog')).toContainText('废物代码900-249-08')

  server.replyOnce('/nationalDepartment/getWasteReportList/1/10', { code: '200', data: { result: [{ bbbh: 'WF1', dwmc: '甲城食品包装有限公司临海分公司', csl: '5' }], recordCount: 1 } })
  await app.open('businessEstimateDetail', { item: { enterId: 'E7001' } })
  await expect(figures).toContainText('危险废物产生量0吨')
  await expect(figures).toContainText('委托利用量0吨')
})

test('the next user of the same phone starts with their own area, not with the previous user\'s search', async ({ phone, server }) => {
  const app = await phone('inspector2', 'R37', 'specificationIndex')
  await app.tap(/企业评估/)
  await app.screen.getByLabel('关键字搜索').fill('电镀')
  await app.page.keyboard.press('Enter')
  await expect(app.screen.getByText('共有符合条件企业1家')).toBeVisible()
  await app.open('login')
  const nextUser = await server.signIn('inspector3', 'R37')
  await app.page.evaluate(records => Object.entries(records).forEach(([key, value]) => localStorage.setItem(key, JSON.stringify(value))), nextUser)
  await app.open('businessEstimate')
  await expect.poll(() => server.requests(list).at(-1)).toMatchObject({ dwmc: '', areaCode: '660101' })
})

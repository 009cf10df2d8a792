import type { Call } from '../../server/api'
import type { App, Server } from '../app'
import { assessmentRow } from '../../server/routes/assessments/assessments'
import { assessments } from '../../server/routes/assessments/assessmentSeed'
import { informationOf } from '../../server/routes/assessments/basicInformation'
import { enterpriseStandard } from '../../server/routes/assessments/enterpriseStandard'
import { expect, test } from '../app'

const year = new Date().getFullYear()
const saving = '/tBasNationalStandardized/saveSelfEnterStandized'
const updating = '/tBasNationalStandardized/updateSelfEnterStandized'

const itemOf = (app: App, title: string) => app.screen.locator('.item').filter({ hasText: title })

async function describeProblem(app: App) {
  const question = app.screen.locator('.problem')
  await question.getByLabel('问题描述').fill('地面开裂')
  await question.getByLabel('整改措施').fill('修补地面')
  await question.getByLabel('整改截止日期').click()
  await app.screen.getByRole('dialog').getByRole('button', { name: '确定' }).click()
}

function storedRow(server: Server, matches: (row: ReturnType<typeof assessments>[number]) => boolean) {
  const db = server.db('R37')
  const row = assessments(db).find(matches)!
  return { row, data: assessmentRow({ db } as Call, row) }
}

test('even a draft assessment can only be saved when complete; the cursor moves to what is missing', async ({ phone, server }) => {
  const app = await phone('inspector2', 'R37', 'specificationIndex')
  await app.open('businessEstimateStand', { data: informationOf(server.db('R37'), 'E7001', year) })
  await expect(app.screen.getByText('总计：50分(国家)')).toBeVisible()

  const storage = itemOf(app, '贮存场所地面硬化')
  await storage.getByRole('button', { name: '减分' }).click()
  await app.tap('√批量满分')
  await app.answer('即将为基础项共计50分打满分', '取消')
  await expect(storage.getByRole('status')).toHaveText('2.5')
  await app.tap('仅保存')
  await app.answer('排查问题不能为空！')
  await expect(storage.getByLabel('问题描述')).toBeFocused()
  await describeProblem(app)
  await app.tap('仅保存')
  await app.answer('请上传问题图片！')
  await storage.getByLabel('添加照片').setInputFiles('public/icon.svg')
  await expect(storage.getByRole('button', { name: '照片1', exact: true })).toBeVisible()

  await app.screen.getByRole('button', { name: /信息化管理水平/ }).click()
  const bonus = app.screen.getByRole('dialog')
  await bonus.getByRole('slider').press('ArrowRight')
  await bonus.getByRole('slider').press('ArrowRight')
  await bonus.getByRole('button', { name: '确定' }).click()
  await app.answer('请填写加分理由！')
  await bonus.getByLabel('说明').fill('使用电子标签')
  await bonus.getByRole('button', { name: '确定' }).click()
  await expect(app.screen.getByText('总计：47.7分(国家)')).toBeVisible()

  server.replyOnce(saving, { code: '500', message: '系统繁忙' })
  await app.tap('仅保存')
  await app.answer('系统繁忙')
  await app.tap('仅保存')
  await app.answer('保存成功!')
  expect(assessments(server.db('R37'))[0]).toMatchObject({ enterid: 'E7001', dataStatus: '0', totalscore: 47.7, evaluationResult: '达标', creatorName: '顾城' })
})

test('a veto needs a reason; the total stays on the screen, but the assessment is saved with 0 points', async ({ phone, server }) => {
  const app = await phone('assessed', 'R37', 'specificationIndex')
  await app.open('businessEstimateStand', { data: informationOf(server.db('R37'), 'E7001', year) })
  await app.screen.getByRole('button', { name: /否决项/ }).click()
  await app.screen.getByRole('radio', { name: '有' }).click()
  await app.tap('确定')
  await app.screen.getByRole('dialog', { name: '请填写否决理由' }).getByRole('button', { name: '取消' }).click()
  await expect(app.screen.getByText('评估结果：不达标')).toBeVisible()
  await expect(app.screen.getByText('总计：50分(国家)')).toBeVisible()
  await app.tap('立即提交')
  await app.answer('请填写否决理由！')
  await app.screen.getByRole('textbox', { name: '否决理由' }).fill('委托无证单位')
  await app.tap('确定')
  await app.tap('立即提交')
  await app.answer('是否确认提交')
  await app.answer('提交成功!')
  expect(assessments(server.db('R37'))[0]).toMatchObject({ dataStatus: '1', totalscore: '0', evaluationResult: '不达标', assessmentType: '1', creatorName: '' })
})

test('during and after a submission, no warning offers to save the assessment again', async ({ phone, server }) => {
  const app = await phone('assessed', 'R37', 'specificationIndex')
  await app.page.clock.install()
  const sendReply = server.holdReply('/tBasNationalStandardized/saveSelfEnterStandized')
  await app.open('businessEstimateStand', { data: informationOf(server.db('R37'), 'E7001', year) })
  await expect(app.screen.getByRole('button', { name: '立即提交' })).toBeEnabled()
  await app.page.clock.runFor(11.8 * 60_000)
  await app.tap('立即提交')
  await app.answer('是否确认提交')
  await app.page.clock.runFor(30_000)
  await expect(app.page.getByRole('alertdialog')).toHaveCount(0)
  sendReply()
  await expect(app.page.getByText('提交成功!')).toBeVisible()
  await app.page.clock.runFor(13 * 60_000)
  await expect(app.page.getByRole('alertdialog')).toHaveCount(1)
  await app.answer('提交成功!')
  await app.waitForScreen('businessEstimateStandDetail')
})

test('an item that does not apply to the enterprise is counted separately in the breakdown', async ({ phone, server }) => {
  const app = await phone('inspector2', 'R37', 'specificationIndex')
  await app.open('businessEstimateStand', { data: informationOf(server.db('R37'), 'E7001', year) })
  await app.screen.getByRole('button', { name: /向移出地省级/ }).click()
  await app.screen.getByRole('dialog').getByRole('checkbox', { name: '不涉及该项' }).click()
  await app.screen.getByRole('dialog').getByRole('button', { name: '关闭' }).last().click()
  await expect(itemOf(app, '向移出地省级')).toContainText('不涉及')
  await app.tap('查看国家指标得分明细')
  await expect(app.screen.locator('.summary')).toContainText('实际基础得分48分不涉及项得分0分(1项)')
})

test('where no checklist is published, nothing can be assessed', async ({ phone, server }) => {
  const app = await phone('national', 'R37', 'specificationIndex37')
  await app.screen.getByRole('button', { name: '关闭' }).click()
  server.replyOnce('/tBasNationalStandardized/getClassfication', { code: '200', data: { result: [] } })
  await app.open('businessEstimateStand', { data: informationOf(server.db('R37'), 'E1014', year) })
  await expect(app.page.getByText('需由省级在pc端正式发布企业评估指标后')).toBeVisible()
  await expect(app.screen.getByRole('button', { name: '立即提交' })).toBeDisabled()
})

test('a formatted text keeps its paragraphs, numbered lists and bold type, but no images, links or scripts', async ({ phone, server }) => {
  const result = enterpriseStandard(String(year), 'gfhkhqy-1', '660102')
  result[0].secondList[0].thirdList[0].point = '<p>责任制度<b>上墙</b></p><ol><li>公示</li></ol><img src="/x" onerror="document.title=1"><a href="javascript:1" style="position:fixed">链接</a><script>document.title=2</script>'
  server.replyOnce('/tBasNationalStandardized/getClassfication', { code: '200', data: { result } })
  const app = await phone('assessed', 'R37', 'specificationIndex')
  await app.open('businessEstimateStand', { data: informationOf(server.db('R37'), 'E7001', year) })
  await app.screen.getByRole('button', { name: /^一、/ }).click()
  const text = app.screen.locator('.formatted').filter({ hasText: '上墙' })
  expect(await text.innerHTML()).toBe('<p>责任制度<b>上墙</b></p><ol><li>公示</li></ol>链接')
  await expect(text.getByRole('listitem')).toHaveCSS('list-style-type', 'decimal')
})

test('a draft opens as it was stored, and its problems keep their ids', async ({ phone, server }) => {
  const { row, data } = storedRow(server, ({ enterid, dataStatus }) => enterid === 'E1002' && dataStatus === '0')
  const stored = row.detailList.find(({ questionList }) => questionList?.length)!
  const app = await phone('inspector2', 'R37', 'specificationIndex')
  await app.open('businessEstimateEdit', { data })
  await expect(app.screen.getByLabel('问题描述')).toHaveValue('3个废油桶没有粘贴标签')
  await expect(app.screen.getByLabel('备注')).toHaveValue('整改完成后请报送照片。')
  await app.screen.getByLabel('整改措施').fill('补贴标签')
  await app.tap('立即提交')
  await app.answer('是否确认提交')
  await app.answer('提交成功!')
  expect(row).toMatchObject({ dataStatus: '1', totalscore: 59.5 })
  expect(row.detailList.find(({ itemCode }) => itemCode === stored.itemCode)).toMatchObject({ pkId: stored.pkId, questionList: [{ pkId: stored.questionList![0].pkId, measure: '补贴标签' }] })
})

test('last year\'s draft is completed with the checklist of its own year', async ({ phone, server }) => {
  const { row, data } = storedRow(server, ({ enterid, years }) => enterid === 'E7001' && years === String(year - 1))
  row.dataStatus = '0'
  const { totalscore } = row
  const app = await phone('inspector2', 'R37', 'specificationIndex')
  await app.open('businessEstimateEdit', { data })
  await expect(app.screen.getByLabel('问题描述')).toHaveCount(2)
  await app.tap('立即提交')
  await app.answer('是否确认提交')
  await app.answer('提交成功!')
  expect(row).toMatchObject({ dataStatus: '1', years: String(year - 1), totalscore })
})

test('a returned assessment keeps its year, and the sign-in expiry warning saves it only after a change', async ({ phone, server }) => {
  const { data } = storedRow(server, ({ dataStatus }) => dataStatus === '3')
  const app = await phone('inspector2', 'R37', 'specificationIndex')
  await app.page.clock.install()
  server.replyOnce('/tBasNationalStandardized/getStandizedResult', { code: '500', message: '系统繁忙' })
  await app.open('businessEstimateEdit', { data: { ...data, years: String(year - 1) }, returnPage: 'specificationIndex' })
  await app.answer('系统繁忙')
  await expect(app.screen.getByRole('button', { name: '仅保存' })).toBeDisabled()
  await app.tap('加载失败，点击重试')
  await expect(app.screen.getByRole('button', { name: '仅保存' })).toBeEnabled()
  expect(server.requests('/tBasNationalStandardized/getClassfication')[0]).toMatchObject({ year: String(year - 1) })

  for (const remark of ['', '已复查']) {
    if (remark)
      await app.screen.getByLabel('备注').fill(remark)
    await app.page.clock.runFor(13 * 60_000)
    await app.answer('账号即将在20分钟后登录失效', '确认')
  }
  await app.answer('保存成功!')
  await app.waitForScreen('businessEstimateEdit')
  expect(server.requests(updating)).toMatchObject([{ dataStatus: '0', years: String(year - 1), bz: '已复查' }])
  await app.tap('返回')
  await app.waitForScreen('specificationIndex')
})

import type { StandardItem } from '../../src/records/siteAssessment'
import type { App } from '../app'
import { assessments, selfAssessments } from '../../server/routes/assessments/siteAssessmentSeed'
import { faultOf, resultOf } from '../../src/records/siteAssessment'
import { expect, test } from '../app'

const superiorPath = '/tBasStandardizedAssessmentSuperior'

const tab = (app: App, name: string) => app.screen.getByRole('tab', { name })

/** Gives every item of the page its full mark, or half of it. */
async function scorePage(app: App, isHalf = false) {
  for (const item of await app.screen.locator('.item').all())
    await item.getByRole('button', { name: /^[\d.]+分$/ }).nth(isHalf ? 1 : 0).click()
}

test('an enterprise assesses itself, an inspector scores it, and both see the same result', async ({ phone, server }) => {
  test.slow()
  const enterprise = await phone('producer', 'morvek', 'selectAssessment')
  await enterprise.tap('规范化检查')
  await enterprise.tap('下一步')
  await enterprise.answer('请选择适用情况')
  await expect(enterprise.screen).toHaveAttribute('data-tried')
  for (let page = 1; page < 14; page++) {
    await expect(enterprise.screen).toContainText(`${page} / 14`)
    await scorePage(enterprise)
    await enterprise.tap('下一步')
  }
  await expect(enterprise.screen).not.toHaveAttribute('data-tried')
  await enterprise.tap('0分')
  await enterprise.tap('保存')
  await enterprise.answer('请选择适用情况')
  await enterprise.screen.getByRole('radio', { name: '不适用' }).click()
  await enterprise.tap('上一步')
  await enterprise.tap('保存')
  await enterprise.waitForScreen('selectAssessment')
  await enterprise.tap('查看')
  await expect(enterprise.screen).toContainText('请等待管理部门评分...')

  const inspector = await phone('city', 'morvek', 'department')
  await inspector.tap('产废企业考核')
  await expect(tab(inspector, '管理部')).toBeDisabled()
  await inspector.tap('下一步')
  await inspector.answer('请选择企业')
  await inspector.tap('选择')
  await inspector.card('甲城精密机械有限公司').first().getByRole('button', { name: '选择' }).click()
  await inspector.screen.getByLabel('现场负责人').fill('张三')
  await inspector.screen.getByLabel('职务').fill('环保主管')
  await inspector.screen.getByLabel('联系电话').fill('19900010001')
  await inspector.tap('下一步')
  for (let page = 1; page < 14; page++) {
    await expect(inspector.screen).toContainText(`${page} / 14`)
    await scorePage(inspector, page <= 8)
    await inspector.tap('下一步')
  }
  await inspector.tap('下一步')

  await inspector.waitForScreen('checkerInfo')
  await inspector.screen.getByLabel('环保负责人').fill('张三')
  for (const [index, name] of ['蒋清', '程立'].entries()) {
    await inspector.tap('下一步')
    await inspector.answer('请至少添加2个检查人员')
    await inspector.tap('添加人员')
    const card = inspector.screen.locator('.card').nth(index)
    for (const [label, text] of Object.entries({ 人员姓名: name, 人员单位: '甲城市生态环境局', 执法证件号: `660001${index}`, 联系电话: '13900080002' }))
      await card.getByLabel(label).fill(text)
  }
  await inspector.tap('下一步')

  await expect(inspector.screen.getByRole('radio', { name: '基本达标' })).toBeChecked()
  await expect(inspector.screen).toContainText('得分合计52.5')
  for (const [label, text] of Object.entries({ 考核人: '蒋清', 考核机构: '甲城市生态环境保护局', 企业整改负责人: '张三' }))
    await inspector.screen.getByLabel(label, { exact: true }).fill(text)
  await inspector.screen.getByLabel('联系电话').first().fill('13900080002')
  await inspector.screen.getByLabel('联系电话').last().fill('1390008000')
  await inspector.tap('保存')
  await inspector.answer('请输入正确格式的企业整改负责人联系电话')
  await inspector.screen.getByLabel('联系电话').last().fill('13900080003')
  await inspector.tap('保存')
  await expect(inspector.page.getByText('保存成功！')).toBeVisible()
  await inspector.tap('返回列表')
  await inspector.card('甲城精密').first().getByRole('button', { name: '查看' }).click()

  await enterprise.open('selectAssessment')
  await enterprise.tap('查看')
  for (const app of [enterprise, inspector]) {
    await expect(tab(app, '甲城市生态环境保护局')).toBeVisible()
    await expect(app.card('甲城精密').first()).toContainText(/企业自评分70得分52.5综合评估基本达标/)
    await expect(app.screen.locator('.item').first()).toContainText('满分3自评3得分1.5')
  }
  await expect(inspector.screen).toContainText('督察信息')
  await expect(enterprise.screen).not.toContainText('督察信息')
  expect(assessments(server.db('morvek'))[0]).toMatchObject({ totalscore: '52.5', notApplicable: '1', provinceCode: '660000', assessmentLevel: '2' })
})

test('scores are checked on every page, kept if a save fails, and not discarded without a confirmation', async ({ phone, server }) => {
  // Fields turn a numeric phone number and a missing text into strings, which mustn't count as unsaved changes.
  Object.assign(assessments(server.db('morvek'))[0], { detailedList: null, sitePhone: 13900010022, siteDuty: null })
  const app = await phone('city', 'morvek', 'selectAssessment')
  await app.tap('规范化检查')
  server.replyOnce(`${superiorPath}/getSuperiorItem`, { code: 200, data: null })
  await tab(app, '管理部').click()
  await app.tap('加载失败，点击重试')
  const score = app.screen.getByLabel('得分').first()
  await score.fill('12')
  await expect(score).toHaveValue('3')
  await score.fill('1.234')
  await app.tap('下一步')
  await app.answer('得分不能多于2位小数')
  await score.fill('2.5')
  await app.tap('下一步')
  await score.fill('-1')
  await app.tap('上一步')
  await app.tap('保存')
  await app.answer('得分必须是数字')
  await expect(app.screen).toContainText('2 / 14')
  await score.fill('2')

  server.replyOnce(`${superiorPath}/saveSuperiorItem`, { code: 500, message: '系统繁忙' })
  await app.tap('保存')
  await app.answer('系统繁忙')
  await expect(score).toHaveValue('2')
  await tab(app, '填写检查').click()
  await app.answer('尚未保存', '取消')
  await app.tap('保存')
  await expect(app.page.getByText('保存成功')).toBeVisible()
  const [, saved] = server.requests(`${superiorPath}/saveSuperiorItem`)
  expect(saved).toMatchObject({ pkId: 'KHE10022', evaluationResult: '1', notApplicable: 4 })
  expect((saved as any).superiorDetailList.slice(0, 2)).toEqual([{ itemCode: 'A0101', isapply: '1', superiorScore: '2.5' }, { itemCode: 'B0101', isapply: '1', superiorScore: '2' }])
  await tab(app, '填写检查').click()
  await app.waitForScreen('checkerInfo')
})

test('a double tap on the second-to-last page opens the last one, but doesn\'t save anything yet', async ({ phone, server }) => {
  const app = await phone('city', 'morvek', 'selectAssessment')
  await app.tap('规范化检查')
  await tab(app, '管理部').click()
  for (let page = 2; page < 14; page++) {
    await app.tap('下一步')
    await expect(app.screen).toContainText(`${page} / 14`)
  }
  await app.protectFromDoubleTaps()
  await app.screen.getByRole('button', { name: '下一步' }).dblclick()
  await expect(app.screen).toContainText('14 / 14')
  await app.waitForSentRequests()
  expect(server.requests(`${superiorPath}/saveSuperiorItem`)).toEqual([])
  await app.tap('下一步')
  await app.waitForScreen('checkerInfo')
})

test('a result that was chosen by hand stays until a score changes', async ({ phone, server }) => {
  const [assessment] = assessments(server.db('morvek'))
  const app = await phone('city', 'morvek', 'selectAssessment')
  await app.tap('规范化检查')
  async function save(name: string, result: string) {
    await app.tap('保存')
    await expect.poll(() => server.requests(`${superiorPath}/${name}`).at(-1)?.evaluationResult).toBe(result)
  }
  await tab(app, '结果').click()
  await app.screen.getByRole('radio', { name: '不达标' }).click()
  await save('save', '3')
  await tab(app, '管理部').click()
  await save('saveSuperiorItem', '3')
  expect(assessment.evaluationResult).toBe('3')
  await app.screen.getByLabel('得分').first().fill('2.5')
  await save('saveSuperiorItem', '1')
})

test('changing the enterprise of an assessment takes a confirmation, and clears its people and scores', async ({ phone, server }) => {
  const app = await phone('city', 'morvek', 'selectAssessment')
  await app.tap('规范化检查')
  await app.tap('选择')
  await app.tap('返回')
  await expect(app.screen.getByLabel('职务')).toHaveValue('环保主管')
  for (const [enterprise, post] of [['西岭彩虹', ''], ['甲城电镀', '环保主管'], ['西岭彩虹', '']]) {
    await app.tap('选择')
    await app.card(enterprise).first().getByRole('button', { name: '选择' }).click()
    await expect(app.screen.getByLabel('职务')).toHaveValue(post)
  }
  await app.tap('保存')
  await app.answer('请输入现场负责人')
  for (const [label, text] of Object.entries({ 现场负责人: '许虹', 职务: '厂长', 联系电话: '13900010004' }))
    await app.screen.getByLabel(label).fill(text)
  await app.tap('下一步')
  await app.answer('该考核属于甲城电镀中心有限公司', '取消')
  expect(server.requests(`${superiorPath}/save`)).toEqual([])
  await app.tap('下一步')
  await app.answer('该考核属于甲城电镀中心有限公司')
  await expect(app.screen.getByLabel('得分').first()).toHaveValue('')
  const [saved] = server.requests(`${superiorPath}/save`)
  expect(saved).toMatchObject({ pkId: 'KHE10022', selfId: 'ZPE10041', unitName: '西岭彩虹涂料有限公司', cityCode: '660100', leader: '' })
  expect(saved).not.toHaveProperty('totalscore')
})

test('after switching to a newer self-assessment, an enterprise has no result until it is scored again', async ({ phone, server }) => {
  const [assessment] = assessments(server.db('morvek'))
  const newer = { ...selfAssessments(server.db('morvek')).find(({ pkId }) => pkId === assessment.selfId)!, pkId: 'newer' }
  selfAssessments(server.db('morvek')).unshift(newer)
  const app = await phone('city', 'morvek', 'selectAssessment')
  await app.tap('规范化检查')
  await app.tap('选择')
  await app.card('甲城电镀').first().getByRole('button', { name: '选择' }).click()
  await app.tap('保存')
  await app.answer('改用该企业的另一份自评后，原有的评分不再适用')
  await expect(app.page.getByText('保存成功')).toBeVisible()
  expect(assessment).toMatchObject({ selfId: 'newer', siteDuty: '环保主管', totalscore: '', evaluationResult: '' })
})

test('a reply without the self-assessment\'s id isn\'t mistaken for a change of the enterprise', async ({ phone, server }) => {
  const app = await phone('city', 'morvek', 'selectAssessment')
  server.replyOnce(`${superiorPath}/1/2`, { code: 200, data: { result: [{ ...assessments(server.db('morvek'))[0], selfId: null }], recordCount: 1 } })
  await app.tap('规范化检查')
  await app.tap('保存')
  await expect.poll(() => server.requests(`${superiorPath}/save`)).toMatchObject([{ selfId: 'ZPE10021' }])
})

test('a saved inspector isn\'t added twice if reloading the inspectors fails', async ({ phone, server }) => {
  const app = await phone('city', 'morvek', 'selectAssessment')
  await app.tap('规范化检查')
  await tab(app, '填写检查').click()
  await app.tap('添加人员')
  const added = app.screen.locator('.card').nth(2)
  for (const [label, text] of Object.entries({ 人员姓名: '程立', 人员单位: '甲城市生态环境局', 执法证件号: '6600012', 联系电话: '13900080002' }))
    await added.getByLabel(label).fill(text)
  server.replyOnce(`${superiorPath}/getChecker`, { code: 500, message: '系统繁忙' })
  await app.tap('保存')
  await app.answer('系统繁忙')
  await app.tap('加载失败，点击重试')
  await expect(added.getByLabel('人员姓名')).toHaveValue('程立')
  await app.tap('保存')
  await expect.poll(() => server.requests(`${superiorPath}/save`)).toHaveLength(2)
  await expect(app.screen.locator('.card')).toHaveCount(3)
  expect(assessments(server.db('morvek'))[0].checkerList).toHaveLength(3)
})

test('an unsaved inspector is removed at once, a saved one only after a confirmation', async ({ phone, server }) => {
  const app = await phone('city', 'morvek', 'selectAssessment')
  await app.tap('规范化检查')
  server.replyOnce(`${superiorPath}/getChecker`, { code: 500, message: '系统繁忙' })
  await tab(app, '填写检查').click()
  await app.answer('系统繁忙')
  await expect(app.screen.getByRole('button', { name: '保存' })).toHaveCount(0)
  await app.tap('加载失败，点击重试')
  const inspectors = app.screen.locator('.card')
  await app.tap('添加人员')
  await inspectors.nth(2).getByRole('button', { name: '删除该人员' }).click()
  await expect(inspectors).toHaveCount(2)
  await inspectors.nth(1).getByRole('button', { name: '删除该人员' }).click()
  await app.answer('此操作将永久删除', '取消')
  await expect(inspectors).toHaveCount(2)
  await inspectors.nth(1).getByRole('button', { name: '删除该人员' }).click()
  await app.answer('此操作将永久删除')
  await expect(inspectors).toHaveCount(1)
  expect(assessments(server.db('morvek'))[0].checkerList).toHaveLength(1)
})

test('the result is based on the scores that the server has now, not on an outdated list', async ({ phone, server }) => {
  const [assessment] = assessments(server.db('morvek'))
  const app = await phone('city', 'morvek', 'selectAssessment')
  await expect(app.card('甲城电镀').first()).toBeVisible()
  Object.assign(assessment, { totalscore: '23.5', evaluationResult: '3' })
  Object.values(assessment.answers).forEach(answer => answer.score &&= '1')
  await app.tap('规范化检查')
  await tab(app, '管理部').click()
  // The screen before has a button of this name, too.
  await expect(app.screen.getByRole('heading', { name: '管理部门评分' })).toBeVisible()
  await app.tap('保存')
  await expect.poll(() => server.requests(`${superiorPath}/saveSuperiorItem`)).toMatchObject([{ evaluationResult: '3' }])
})

test('each assessment of an enterprise is shown with the version of the standard that was used for it', async ({ phone, server }) => {
  const [first, second] = assessments(server.db('morvek'))
  Object.assign(first, { pkId: 22 })
  Object.assign(second, { pkId: 21, version: '146' })
  const app = await phone('city', 'morvek', 'selectAssessment')
  await app.tap('查看')
  await expect(app.screen.getByRole('tab')).toContainText(['甲城市', '青岚省'])
  await app.tap('下一项')
  await expect(app.screen).toContainText('2 / 14')
  server.replyOnce(`${superiorPath}/getSuperiorItem`, { code: 500, message: '系统繁忙' })
  await tab(app, '青岚省').click()
  await app.answer('系统繁忙')
  await app.tap('加载失败，点击重试')
  await expect(app.screen).toContainText('1 / 14')
  const province = { superiorId: 21, selfId: 'ZPE10021', type: '1', version: '146' }
  expect(server.requests(`${superiorPath}/getSuperiorItem`)).toEqual([{ superiorId: 22, selfId: 'ZPE10021', type: '1', version: '145' }, province, province])
})

test('an assessment keeps its scroll position when it is reloaded in the background', async ({ phone, server }) => {
  const app = await phone('city', 'morvek', 'selectAssessment')
  await app.tap('查看')
  await expect(app.screen).toContainText('1 / 14')
  const scrolledTo = (place?: number) => app.screen.locator('main').evaluate((main, place) => main.scrollTop = place ?? main.scrollTop, place)
  await scrolledTo(200)
  const sendReply = server.holdReply(`${superiorPath}/getSuperiorItem`)
  await app.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await app.receive(`${superiorPath}/getSuperiorItem`, sendReply)
  expect(await scrolledTo()).toBe(200)
})

test('the result follows from the total, the facilities and the vetoes', () => {
  const results = [
    ['1', '1,2', 56, '1'],
    ['1', '1,2', 55.5, '2'],
    ['1', '1,2', 41.99, '3'],
    ['1', '1', 48, '1'],
    ['1', 2, 47.5, '2'],
    ['1', '1', 35.99, '3'],
    ['1', '', 40, '1'],
    ['1', '', 39.5, '2'],
    ['1', '', 29.99, '3'],
    ['2', '', 56, '1'],
    ['2', '', 42, '2'],
    ['3', '', 70, ''],
  ] as const
  for (const [type, facilities, total, result] of results)
    expect(resultOf(type, facilities, total, []), `${type} ${facilities} ${total}`).toBe(result)
  for (const [type, itemCode] of [['1', 'N0101'], ['2', 'MA0301'], ['2', 'MO0101']]) {
    expect(resultOf(type, '', 70, [{ itemCode, isapply: '1' }])).toBe('3')
    expect(resultOf(type, '', 70, [{ itemCode, isapply: '0' }])).toBe('1')
  }
})

test('which answers are required depends on who is scoring, and on the page that is shown', () => {
  const item = { isapply: '', selfScore: '', superiorScore: '' } as StandardItem
  expect(faultOf(item, 'superiorScore')).toBeUndefined()
  expect(faultOf(item, 'selfScore')).toBe('请选择适用情况')
  expect(faultOf(item, 'selfScore', false)).toBeUndefined()
  expect(faultOf({ ...item, isapply: '1' }, 'superiorScore')).toBe('请输入得分')
  expect(faultOf({ ...item, isapply: '1', superiorScore: '3.145' }, 'superiorScore', false)).toBe('得分不能多于2位小数')
})

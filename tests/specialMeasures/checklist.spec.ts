import { campaignRecords } from '../../server/routes/campaign/campaignRecords'
import { expect, test } from '../app'
import { answerAll, editorIn, investigationsOf, photo, takeToday, underScreening } from './facilities'

test('an inspector can interrupt a checklist, and submits the enterprise once all facilities are done', async ({ phone, server }) => {
  const { record, params } = underScreening(server, ['2', 'D10', '回转窑焚烧炉'], ['1', 'R9', '废机油再生装置'])
  const [furnace, oilPlant] = record.technologyList
  answerAll(server, oilPlant, '1')
  oilPlant.status = '1'
  const stored = answerAll(server, furnace)
  Object.assign(stored.detailList.find(({ secondId }) => secondId === 'wrkzhc01')!, { checkResults: '', fileList: [] })

  const app = await phone('inspector3', 'R37', 'specificationIndex')
  await app.open('businessEstimateList', params)
  await app.tap('提交')
  await app.answer('请排查完全部设施再提交！')
  await app.screen.getByText('1:回转窑焚烧炉').click()

  await app.tap('确定')
  await app.answer('请完善焚烧情况核查！')
  await expect(app.screen.getByRole('button', { name: '1.焚烧设施具备完整的烟气净化功能' })).toBeFocused()
  await app.screen.getByText('1.焚烧设施具备完整的烟气净化功能').click()
  const editor = editorIn(app, '1.焚烧设施具备完整的烟气净化功能')
  await editor.getByText('以上功能均不具备').click()
  await editor.getByRole('radiogroup', { name: '是否为问题' }).getByText('是').click()
  await editor.getByLabel('存在问题').fill('没有烟气净化装置')
  await editor.getByLabel('整改措施').fill('停炉改造')
  await takeToday(app, '整改时限')
  await editor.getByRole('button', { name: '确定' }).click()
  await app.answer('请上传相关证明材料！')
  await editor.getByLabel('添加照片').setInputFiles(photo)
  await expect(editor.getByRole('button', { name: '删除照片1' })).toBeVisible()

  // The back key closes the editor and keeps the answers, but the item isn't done. Another item opens without error marks.
  await expect(editor).toHaveAttribute('data-tried')
  await app.page.goBack()
  await expect(editor).toBeHidden()
  const other = '2.焚烧设施具备集成烟气在线自动监测功能'
  await app.screen.getByText(other).click()
  await expect(editorIn(app, other)).not.toHaveAttribute('data-tried')
  await app.page.goBack()
  await expect(editorIn(app, other)).toBeHidden()
  await app.page.goBack()
  await app.answer('填写的内容尚未保存，是否离开？', '取消')
  server.replyOnce('/tuseDisposalInfo/saveInvestigation', { code: '500', message: '系统繁忙' })
  await app.tap('暂存')
  await app.answer('系统繁忙')
  await app.tap('暂存')
  await app.answer('保存成功!')
  await app.tap('返回')
  await expect(app.screen.getByText('排查中')).toBeVisible()

  await app.screen.getByText('1:回转窑焚烧炉').click()
  await expect(app.screen.getByText('三、污染控制措施核查4/4')).toBeVisible()
  await app.tap('确定')
  await app.answer('保存成功!')
  await app.waitForScreen('businessEstimateList')
  await expect(app.screen.getByText('已排查')).toHaveCount(2)
  await app.tap('提交')
  await app.answer('提交成功!')
  expect(campaignRecords(server.db('R37')).find(({ pkId }) => pkId === record.pkId)!.status).toBe('7')
  expect(stored.detailList).toHaveLength(28)
})

test('a facility has to be checked again if its method has changed since', async ({ phone, server }) => {
  const { record, params } = underScreening(server, ['2', 'D10', '回转窑焚烧炉'], ['2', 'D9', '废液蒸发装置'])
  for (const facility of record.technologyList) {
    answerAll(server, facility, '1')
    facility.status = '1'
  }
  record.technologyList[0].techList[0].technologyMitype = 'D1-1'
  const app = await phone('inspector3', 'R37', 'specificationIndex')
  await app.open('businessEstimateList', params)
  await expect(app.screen.getByRole('button', { name: '1:回转窑焚烧炉' })).toContainText('排查中')
  await expect(app.screen.getByRole('button', { name: '2:废液蒸发装置' })).toContainText('已排查')
  await app.tap('提交')
  await app.answer('请排查完全部设施再提交！')
})

test('earlier answers that failed to load aren\'t lost when the checklist is saved', async ({ phone, server }) => {
  const { record, params } = underScreening(server, ['3', 'C1', '水泥窑协同处置线'])
  const stored = answerAll(server, record.technologyList[0])
  const app = await phone('inspector3', 'R37', 'specificationIndex')
  await app.open('businessEstimateList', params)
  server.replyOnce('/tuseDisposalInfo/getInvestigationInfo', { code: '500', message: '系统繁忙' })
  await app.screen.getByText('1:水泥窑协同处置线').click()
  await app.answer('系统繁忙')
  await expect(app.screen.getByText('一、设施核查0/4')).toBeVisible()
  await expect(app.screen.getByRole('button', { name: '加载失败，点击重试' })).toBeVisible()
  await app.screen.getByRole('radio', { name: '否' }).click()
  await app.tap('暂存')
  await app.answer('保存成功!')
  await expect(app.screen.getByText('一、设施核查4/4')).toBeVisible()
  expect(investigationsOf(server, record.enterId)).toEqual([stored])
  expect(stored.detailList.filter(({ checkResults }) => checkResults === '1')).toHaveLength(19)
})

test('a photo that is still uploading when the earlier answers load is added to their photos', async ({ phone, server }) => {
  const { record, params } = underScreening(server, ['3', 'C1', '水泥窑协同处置线'])
  const [{ checkContents }] = answerAll(server, record.technologyList[0]).detailList
  const app = await phone('inspector3', 'R37', 'specificationIndex')
  await app.open('businessEstimateList', params)
  const paths = ['getInvestigationInfo', 'uploadDisposalFile'].map(name => `/tuseDisposalInfo/${name}`)
  const sendReplies = paths.map(path => server.holdReply(path))
  await app.screen.getByText('1:水泥窑协同处置线').click()
  await app.screen.getByText('一、设施核查0/4').click()
  await app.screen.getByText(checkContents).click()
  const editor = editorIn(app, checkContents)
  await editor.getByRole('radio', { name: '是' }).first().click()
  await editor.getByLabel('添加照片').setInputFiles(photo)
  for (const [index, path] of paths.entries())
    await app.receive(path, sendReplies[index])
  await expect(editor.getByRole('button', { name: /删除照片/ })).toHaveCount(2)
})

test('an expanded group still has room for its items after the phone is rotated', async ({ phone, server }) => {
  const { params } = underScreening(server, ['2', 'D10', '回转窑焚烧炉'])
  const app = await phone('inspector3', 'R37', 'specificationIndex')
  await app.page.setViewportSize({ width: 800, height: 400 })
  await app.open('businessEstimateList', params)
  await app.screen.getByText('1:回转窑焚烧炉').click()
  await app.screen.getByText('一、设施核查').first().click()
  const last = app.screen.getByText('4.设施的实际地点')
  await expect(last).toBeVisible()
  await app.page.setViewportSize({ width: 320, height: 640 })
  const bottomOf = async (part: typeof last) => part.evaluate(element => element.getBoundingClientRect().bottom)
  await expect.poll(async () => await bottomOf(app.screen.locator('.van-collapse-item').first()) - await bottomOf(last)).toBeGreaterThanOrEqual(0)
})

test('a saved checklist can be viewed, with the details of each item', async ({ phone, server }) => {
  const { record, row } = underScreening(server, ['1', 'R9', '废机油再生装置'])
  const [facility] = record.technologyList
  const { pkId, detailList } = answerAll(server, facility)
  const problemFields = { problem: '未办理环评\n未验收', correctiveAction: '限期补办', correctiveDate: Date.parse('2026-12-31T00:00') }
  Object.assign(detailList[0], { checkResults: 0, problemFlag: 1, ...problemFields })
  const measureInfo = { pkId, facilityType: '1', facilityName: facility.facilityName, technologyMitype: 'R9' } as const
  const app = await phone('inspector1', 'R37', 'specificationIndex')
  await app.open('businessEstimateDisposalView', { measureInfo, dwmc: row.dwmc, data: row })
  await expect(app.screen.getByText('否', { exact: true })).toHaveCount(2)
  await expect(app.screen.getByText('是否开展危险废物鉴别是')).toBeVisible()
  await app.screen.getByText(detailList[0].checkContents).click()
  await expect(app.screen.getByRole('dialog')).toContainText('限期补办整改时间2026-12-31')
  await app.screen.getByRole('dialog').getByText('关闭').click()
  await app.screen.getByText('返回').click()
  await app.waitForScreen('specificationIndex')
})

test('a submitted checklist doesn\'t become a draft again, even if the user confirms the idle warning', async ({ phone, server }) => {
  const { record, params } = underScreening(server, ['3', 'C1', '水泥窑协同处置线'])
  answerAll(server, record.technologyList[0])
  const app = await phone('inspector3', 'R37', 'specificationIndex')
  await app.page.clock.install()
  await app.open('businessEstimateList', params)
  await app.screen.getByText('1:水泥窑协同处置线').click()
  await expect(app.screen.getByText('一、设施核查4/4')).toBeVisible()
  await app.tap('确定')
  await expect(app.page.getByText('保存成功!')).toBeVisible()
  await app.page.clock.runFor(13 * 60_000)
  await expect(app.page.getByRole('alertdialog')).toHaveCount(1)
  await app.answer('保存成功!')
  await app.waitForScreen('businessEstimateList')

  await app.screen.getByText('1:水泥窑协同处置线').click()
  await app.screen.getByText('一、设施核查4/4').click()
  await app.page.clock.runFor(13 * 60_000)
  await app.answer('账号即将在20分钟后登录失效', '确认')
  // Confirming the warning has extended the session.
  await app.waitForSentRequests()
  await app.page.clock.runFor(9 * 60_000)
  await expect(app.page.getByRole('alertdialog')).toHaveCount(0)
  expect(investigationsOf(server, record.enterId)).toMatchObject([{ dataStatus: '1' }])
})

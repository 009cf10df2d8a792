import { campaignRecords } from '../../server/routes/campaign/campaignRecords'
import { reportedWastes } from '../../server/routes/campaign/reportedWastes'
import { expect, test } from '../app'
import { addFacility, formOf, includeInCampaign, openRecord, photograph, pickerOf, recordEvaporator } from './steps'

const save = '/tuseDisposalInfo/saveEnterPrise'

test('an inspector puts an enterprise on the map, and records its facilities with their wastes', async ({ phone, server }) => {
  const app = await phone('inspector3', 'R37', 'specialMeasuresIndex')
  const record = campaignRecords(server.db('R37')).find(({ enterId }) => enterId === 'E1001')!
  await openRecord(app)
  await app.screen.getByRole('button', { name: '定位到当前位置' }).click()
  await expect(app.screen.getByLabel('经度')).toHaveValue('116.42')
  await app.tap('确认继续')
  await app.waitForScreen('businessMeasureAdd')
  expect(record).toMatchObject({ status: '6', enterLat: 39.9, enterLgn: 116.42, createId: 'U8013', createLevel: '660101', createUser: '叶湖' })

  await includeInCampaign(app, '处置', '利用')
  await addFacility(app, '利用', '废油再生装置', ['利用方式', 'R9'], '废矿物油')
  await formOf(app).getByRole('button', { name: '确认' }).click()
  await app.answer('请上传工艺流程图！')
  await photograph(app)
  await formOf(app).getByRole('button', { name: '确认' }).click()
  await addFacility(app, '处置', '废液蒸发装置', ['处置方式', 'D9'], '废切削液')
  await formOf(app).getByRole('button', { name: '确认' }).click()

  await app.screen.getByRole('checkbox', { name: '利用', exact: true }).click()
  await app.answer('该分类下已填写设施信息，请删除所有设施后再撤销分类！')

  server.replyOnce(save, { status: 503 })
  await app.tap('下一步')
  await app.answer('没有收到服务器的答复')
  await app.tap('下一步')
  await app.answer('上次提交没有收到答复', '再次提交')
  await expect(app.page.getByText('信息保存成功！')).toBeVisible()
  expect(record).toMatchObject({
    disposalFlag: '1',
    enterType: '2,1',
    technologyList: [
      { facilityType: '1', facilityName: '废油再生装置', techList: [{ technologyMitype: 'R9', wasteNum: 1, wasteList: [{ wasteName: '废矿物油', number: '12.6' }], imgList: [{ filePath: expect.any(String) }] }] },
      { facilityType: '2', facilityName: '废液蒸发装置', techList: [{ technologyMitype: 'D9' }] },
    ],
  })
})

test('a double tap on the button that closes a page doesn\'t save the form below it', async ({ phone, server }) => {
  const app = await phone('inspector3', 'R37', 'specialMeasuresIndex')
  await openRecord(app)
  await app.tap('确认继续')
  await includeInCampaign(app, '处置')
  await addFacility(app, '处置', '废液蒸发装置', ['处置方式', 'D9'], '废切削液')
  const requestCount = server.requests(save).length
  await app.protectFromDoubleTaps()
  const confirmButton = formOf(app).getByRole('button', { name: '确认' })
  await confirmButton.click({ trial: true })
  const { x, y } = (await confirmButton.boundingBox())!
  await app.page.mouse.click(x + 9, y + 9)
  await expect(formOf(app)).toBeHidden()
  await app.page.mouse.click(x + 9, y + 9)
  await app.waitForSentRequests()
  expect(server.requests(save)).toHaveLength(requestCount)
})

test('the back key closes the page on top, and the form below keeps what was entered', async ({ phone }) => {
  const app = await phone('inspector3', 'R37', 'specialMeasuresIndex')
  await openRecord(app)
  await app.tap('确认继续')
  await includeInCampaign(app, '协同处理')
  await app.tap('添加')
  await formOf(app).getByLabel('设施名称').fill('水泥窑')
  await formOf(app).getByRole('textbox', { name: '协同处理方式' }).click()
  await formOf(app).getByRole('option', { name: 'C1' }).click()
  await formOf(app).getByLabel('关联的废物').click()
  await pickerOf(app).getByRole('button', { name: '添加' }).click()
  await app.page.goBack()
  await expect(pickerOf(app).getByRole('dialog')).toBeHidden()
  await app.page.goBack()
  await expect(pickerOf(app)).toBeHidden()
  await expect(formOf(app).getByLabel('设施名称')).toHaveValue('水泥窑')
  await app.page.goBack()
  await expect(formOf(app)).toBeHidden()
  await app.waitForScreen('businessMeasureAdd')
  await expect(app.screen.getByRole('checkbox', { name: '协同处理' })).toBeChecked()
})

test('a missing waste can be added, and chosen wastes stay chosen when a search hides them', async ({ phone, server }) => {
  const all = reportedWastes(server.db('R37'))
  const oil = all.find(({ enterId, disposalType }) => enterId === 'E1001' && disposalType === 'R9')!
  all.push(...Array.from({ length: 4990 }, (_, index) => ({ ...oil, pkId: `many${index}`, wasteName: `废油${index}` })))
  const app = await phone('inspector3', 'R37', 'specialMeasuresIndex')
  await openRecord(app)
  await app.tap('确认继续')
  await includeInCampaign(app, '利用')
  await app.tap('添加')
  await formOf(app).getByLabel('关联的废物').click()
  await app.answer('请先选择利用处置方式！')
  await formOf(app).getByRole('textbox', { name: '利用方式' }).click()
  await formOf(app).getByRole('option', { name: 'R9' }).click()
  await formOf(app).getByLabel('关联的废物').click()
  const picker = pickerOf(app)
  await picker.getByRole('checkbox', { name: '废矿物油' }).click()
  server.replyOnce('/tuseDisposalInfo/pageReportWaste/1/5000', { status: 503 })
  await app.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await picker.getByRole('checkbox').last().scrollIntoViewIfNeeded()
  await expect.poll(() => picker.getByRole('checkbox').count()).toBeGreaterThan(20)
  await picker.getByRole('button', { name: '查询条件' }).click()
  await picker.getByLabel('废物名称').fill('废油4989')
  await picker.getByRole('button', { name: '查询', exact: true }).click()
  await picker.getByRole('checkbox', { name: '废油4989' }).click()

  await picker.getByRole('button', { name: '添加' }).click()
  const form = picker.getByRole('dialog', { name: '添加废物' })
  await form.getByLabel('废物名称').fill('废润滑脂')
  await form.getByRole('textbox', { name: '废物类别' }).click()
  server.replyOnce('/tuseDisposalInfo/getWasteCode', { code: '500', message: '系统繁忙' })
  await picker.getByRole('option', { name: 'HW08' }).click()
  await app.answer('系统繁忙')
  await form.getByLabel('废物代码').click()
  await picker.getByRole('button', { name: '加载失败，点击重试' }).click()
  await picker.getByRole('checkbox', { name: '900-217-08' }).click()
  await picker.getByRole('checkbox', { name: '900-249-08', exact: true }).click()
  await picker.getByRole('dialog', { name: '废物代码' }).getByRole('button', { name: '确认' }).click()
  await form.getByLabel('利用处置量').fill('-2')
  await form.getByRole('button', { name: '保存' }).click()
  await app.answer('利用处置量只能添加数字！')
  await form.getByLabel('利用处置量').fill('2.5')
  await form.getByRole('button', { name: '保存' }).click()
  await app.answer('保存成功!')
  await picker.getByRole('button', { name: '选择完毕' }).click()
  const linked = formOf(app).getByLabel('关联的废物')
  await expect(linked).toHaveValue('已关联4个废物')

  await linked.click()
  await expect(picker.getByText('已选3份废物')).toBeVisible()
  await picker.getByRole('button', { name: '选择完毕' }).click()
  await expect(linked).toHaveValue('已关联4个废物')
  await formOf(app).getByRole('textbox', { name: '利用方式' }).click()
  await formOf(app).getByRole('option', { name: 'R1作为燃料' }).click()
  await expect(linked).toHaveValue('')
})

test('a linked waste that is deleted leaves all processes, even if the selection isn\'t confirmed', async ({ phone, server }) => {
  reportedWastes(server.db('R37')).find(({ wasteName }) => wasteName === '废切削液')!.dataFrom = '手填'
  const app = await phone('inspector3', 'R37', 'specialMeasuresIndex')
  await recordEvaporator(app)
  await addFacility(app, '处置', '中和池', ['处置方式', 'D9'], '废切削液')
  const linked = formOf(app).getByLabel('关联的废物')
  await expect(linked).toHaveValue('已关联1个废物')
  await linked.click()
  await pickerOf(app).getByRole('button', { name: '删除' }).click()
  await app.answer('确定删除该废物？', '确认')
  await pickerOf(app).getByRole('button', { name: '返回' }).click()
  await expect(linked).toHaveValue('')
  await formOf(app).getByRole('button', { name: '返回' }).click()
  await app.answer('填写的内容尚未保存')
  await app.tap('编辑')
  await expect(linked).toHaveValue('')
})

test('an idle user is warned before the session expires; confirming saves the form and leaves it open', async ({ phone, server }) => {
  const app = await phone('inspector3', 'R37', 'specialMeasuresIndex')
  await app.page.clock.install()
  await recordEvaporator(app)
  await addFacility(app, '处置', '焚烧炉', ['处置方式', 'D10'], '废活性炭')

  const warning = app.page.getByRole('alertdialog')
  await app.page.clock.runFor('10:00')
  await expect(warning).toBeHidden()
  await app.page.clock.runFor('04:00')
  await expect(warning).toHaveText(/账号即将在20分钟后登录失效/)
  for (const time of ['12:00', '04:00']) {
    await app.page.clock.runFor(time)
    await expect(warning).toHaveCount(1)
    await expect(warning).toHaveText(/账号即将在1分钟后登录失效/)
  }

  const { technologyList: facilities } = server.requests(save).at(-1)!
  expect(facilities).toEqual([])
  // The reply has to arrive before the clock is moved on, or the request would time out.
  const reply = app.page.waitForResponse(response => response.url().endsWith(save))
  await warning.getByRole('button', { name: '确认' }).click()
  await (await reply).finished()
  const record = campaignRecords(server.db('R37')).find(({ enterId }) => enterId === 'E1001')!
  expect(record.technologyList).toHaveLength(1)
  const [{ pkId }] = record.technologyList

  // The phone sleeps right after the save.
  await app.page.clock.fastForward('14:00')
  await app.answer('账号即将在20分钟后登录失效', '确认')
  await app.waitForSentRequests()
  await app.page.clock.runFor('10:00')
  await expect(warning).toBeHidden()

  await formOf(app).getByRole('button', { name: '确认' }).click()
  await app.tap('下一步')
  await expect.poll(() => record.technologyList.map(({ facilityName }) => facilityName)).toEqual(['废液蒸发装置', '焚烧炉'])
  expect(record.technologyList[0].pkId).toBe(pkId)
})

test('a record saved from the idle warning can be continued, even from the first step', async ({ phone, server }) => {
  const app = await phone('inspector3', 'R37', 'specialMeasuresIndex')
  await app.page.clock.install()
  await recordEvaporator(app)
  await app.tap('添加')
  await app.page.clock.runFor('14:00')
  const reply = app.page.waitForResponse(response => response.url().endsWith(save))
  await app.page.getByRole('alertdialog').getByRole('button', { name: '确认' }).click()
  await (await reply).finished()

  await app.page.goBack()
  await app.tap('返回')
  await app.waitForScreen('businessMeasureFirst')
  await app.tap('确认继续')
  await expect(app.screen.getByText('设施名称1:废液蒸发装置')).toBeVisible()
  expect(server.requests(save)).toHaveLength(2)
})

test('the idle warning also saves a record of an enterprise outside the campaign, which can still be changed', async ({ phone, server }) => {
  const app = await phone('inspector3', 'R37', 'specialMeasuresIndex')
  await app.page.clock.install()
  await openRecord(app)
  await app.tap('确认继续')
  await app.screen.getByRole('radio', { name: '否' }).click()
  await app.answer('是否需排查提交后不可修改，请谨慎选择！')
  await app.screen.getByLabel('该企业不需排查的理由为').fill('设施已于去年拆除')
  await app.page.clock.runFor('14:00')
  await app.answer('账号即将在20分钟后登录失效', '确认')
  await expect(app.page.getByText('信息保存成功！')).toBeVisible()
  expect(campaignRecords(server.db('R37')).find(({ enterId }) => enterId === 'E1001')).toMatchObject({ status: '6', disposalFlag: '0', checkReason: '设施已于去年拆除' })
  await app.tap('提交')
  await app.answer('保存成功!')
  await app.waitForScreen('businessEstimateMeasures')
})

test('after a lost reply, going back to the first step doesn\'t clear what the server may have saved', async ({ phone, server }) => {
  const app = await phone('inspector3', 'R37', 'specialMeasuresIndex')
  await recordEvaporator(app)
  server.replyOnce(save, { status: 503 })
  await app.tap('下一步')
  await app.answer('没有收到服务器的答复')
  await app.tap('返回')
  await app.answer('填写的内容尚未保存')
  await app.waitForScreen('businessMeasureFirst')
  await app.tap('确认继续')
  await app.waitForScreen('businessMeasureEdit')
  expect(server.requests(save)).toHaveLength(2)
})

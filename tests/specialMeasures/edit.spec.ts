import type { App, Server } from '../app'
import { campaignRecords } from '../../server/routes/campaign/campaignRecords'
import { reportedWastes } from '../../server/routes/campaign/reportedWastes'
import { newFacility, newProcess } from '../../src/mobile/specialMeasures/facility'
import { actionsOf, recheckStatus } from '../../src/mobile/specialMeasures/screening'
import { expect, test } from '../app'

test('an unfinished record can be continued: its position, facilities and wastes can be changed', async ({ phone, server }) => {
  const db = server.db('R37')
  const record = campaignRecords(db).find(({ enterId }) => enterId === 'E1003')!
  const oil = reportedWastes(db).find(({ enterId }) => enterId === 'E1003')!
  // A server may write ids as numbers, and times in milliseconds.
  Object.assign(oil, { pkId: Number(oil.pkId) })
  const linked = { pkId: 'L1', wasteName: oil.wasteName, wasteCode: oil.wasteCode, number: oil.number, wasteId: oil.pkId, disposalType: 'R9' }
  const process = { ...newProcess('1'), technologyMitype: 'R9', wasteNum: 1, imgList: [{ pkId: '1', filePath: '/1' }] }
  Object.assign(record, {
    enterType: '1',
    technologyList: ['废油过滤机', '旧蒸馏釜'].map((facilityName, index) => ({
      ...newFacility('1'),
      pkId: `F${index}`,
      updateDate: 1798646400000,
      facilityName,
      techList: [`P${index}`, `Q${index}`].map(pkId => ({ ...process, pkId, wasteList: [linked, { ...linked, wasteId: 'gone' }] })),
    })),
  })

  const app = await phone('inspector3', 'R37', 'businessEstimateMeasures')
  server.replyOnce('/tuseDisposalInfo/getDisEnterInfo', { code: '500', message: '系统繁忙' })
  await app.tap('编辑')
  await app.answer('系统繁忙')
  await app.tap('加载失败，点击重试')
  await expect(app.screen.getByLabel('经度')).toHaveValue('116.405')
  await app.screen.getByRole('button', { name: '定位到当前位置' }).click()
  await app.tap('确认继续')
  await app.waitForScreen('businessMeasureEdit')
  await app.tap('返回')
  await app.tap('返回')
  await app.answer('填写的内容尚未保存，是否离开？', '取消')
  await app.tap('确认继续')
  await app.waitForScreen('businessMeasureEdit')
  await expect(app.screen.getByRole('radio', { name: '否' })).toHaveCount(0)

  const card = app.card('旧蒸馏釜')
  server.replyOnce('/tuseDisposalInfo/delMeasure', { code: '500', message: '系统繁忙' })
  for (const answer of ['系统繁忙', '删除成功！']) {
    await card.getByRole('button', { name: '删除' }).click()
    await app.answer('确定删除该设施？', '确认')
    await app.answer(answer)
  }
  await expect(card).toHaveCount(0)

  await app.tap('编辑')
  const form = app.page.getByRole('dialog', { name: '填报信息' })
  await form.locator('.process').last().getByRole('button', { name: '删除' }).first().click()
  await app.answer('确定删除该工艺？', '确认')
  await app.answer('删除成功！')
  await form.getByLabel('关联的废物').click()
  const picker = app.page.getByRole('dialog', { name: '关联废物选择' })
  await expect(picker.getByRole('checkbox', { name: '废机油' })).toBeChecked()
  await picker.getByRole('button', { name: '查询条件' }).click()
  await picker.getByLabel('废物类别').click()
  await picker.getByRole('option', { name: 'HW08' }).click()
  // The filter is still open, as nothing is searched yet.
  await expect(picker.getByRole('textbox', { name: '废物类别' })).toHaveValue(/HW08/)
  await picker.getByRole('button', { name: '选择完毕' }).click()
  await expect(form.getByLabel('关联的废物')).toHaveValue('已关联1个废物')
  await form.getByLabel('设施名称').fill('')
  await form.getByRole('button', { name: '返回' }).click()
  await app.tap('下一步')
  await app.answer('请输入设施名称！')
  await expect(form.getByLabel('设施名称')).toBeFocused()
  await app.page.keyboard.type('废油过滤机')
  await form.getByRole('button', { name: '确认' }).click()
  await app.tap('下一步')
  await expect(app.page.getByText('信息保存成功！')).toBeVisible()
  expect(record).toMatchObject({ enterLat: 39.9, enterLgn: 116.42, technologyList: [{ pkId: 'F0', techList: [{ pkId: 'P0', wasteList: [{ wasteId: oil.pkId }] }] }] })
  expect(record.technologyList).toHaveLength(1)
  expect(server.requests('/tuseDisposalInfo/saveEnterPrise').at(-1)).toMatchObject({ technologyList: [{ updateDate: 1798646400000 }] })
})

test('an enterprise that needs no screening is closed with a reason, which the city can read', async ({ phone }) => {
  const app = await phone('inspector3', 'R37', 'businessEstimateMeasures')
  await app.tap('填报')
  await app.tap('确认继续')
  await app.screen.getByRole('radio', { name: '否' }).click()
  await app.answer('是否需排查提交后不可修改，请谨慎选择！')
  await app.tap('提交')
  await app.answer('请输入无需排查理由！')
  await app.screen.getByLabel('该企业不需排查的理由为').fill('设施已于去年拆除')
  await app.tap('提交')
  await app.answer('保存成功!')
  await app.waitForScreen('businessEstimateMeasures')

  const city = await phone('inspector2', 'R37', 'businessEstimateMeasures')
  const card = city.card('甲城精密机械有限公司')
  await expect(card).toContainText('叶湖已排查')
  for (const action of ['复核', '查看']) {
    await card.getByRole('button', { name: action }).click()
    await expect(city.screen.getByLabel('经度')).toHaveValue('116.4125')
    // A tap on the map shows the coordinates there without changing the record.
    await city.screen.locator('.leaflet-container').click({ position: { x: 60, y: 200 } })
    await expect(city.screen.getByLabel('经度')).not.toHaveValue('116.4125')
    await city.screen.getByRole('tab', { name: '排查记录' }).click()
    await expect(city.screen.getByText('设施已于去年拆除')).toBeVisible()
    await expect(city.screen.getByRole('button', { name: '复核' })).toHaveCount(0)
    await city.tap('返回')
  }
})

test('the actions offered for a screening depend on its status and the user\'s area', () => {
  const offeredActions = (status: string, createLevel: string, homeAddress: string) =>
    actionsOf({ status, createLevel, createId: 'U1' } as any, { id: homeAddress === '660101' ? 'U1' : 'U2', homeAddress }).join()
  expect([
    offeredActions('5', '', '660101'),
    offeredActions('6', '660101', '660101'),
    offeredActions('6', '660101', '660100'),
    offeredActions('7', '660101', '660101'),
    offeredActions('7', '660101', '660100'),
    offeredActions('7', '660100', '660100'),
    offeredActions('7', '660100', '660000'),
    offeredActions('7', '', '660000'),
    offeredActions('7', '', '000000'),
  ]).toEqual(['填报', '查看,编辑', '查看', '查看', '查看,复核', '查看', '查看,复核', '查看', '查看,复核'])

  const recheckStatuses = [[2, 1], [0, 1], [0, 0]].map(([zcId, wcId]) => recheckStatus({ status: '7', zcId, wcId } as any))
  expect(recheckStatuses).toEqual(['复核中', '已复核', undefined])
})

/** Begins a record on another phone while the list is open, and returns its card there. */
async function beginElsewhere(app: App, server: Server) {
  const card = app.card('甲城精密机械有限公司')
  await expect(card.getByRole('button', { name: '填报' })).toBeVisible()
  const record = campaignRecords(server.db('R37')).find(({ enterId }) => enterId === 'E1001')!
  Object.assign(record, { status: '6', createId: 'U8013', createUser: '叶湖' })
  return card
}

test('a record begun on another phone is continued, even if the list doesn\'t show it yet', async ({ phone, server }) => {
  const app = await phone('inspector3', 'R37', 'businessEstimateMeasures')
  const card = await beginElsewhere(app, server)
  await card.getByRole('button', { name: '填报' }).click()
  await card.getByRole('button', { name: '编辑' }).click()
  await app.waitForScreen('businessMeasureEditFirst')
})

test('a record begun on another phone is also continued if the list is refreshed at the same time', async ({ phone, server }) => {
  const app = await phone('inspector3', 'R37', 'businessEstimateMeasures')
  const card = await beginElsewhere(app, server)
  const rows = '/tuseDisposalInfo/pageNewEnterList/1/10'
  const [sendRecord, sendList] = [server.holdReply(rows), server.holdReply(rows)]
  await card.getByRole('button', { name: '填报' }).click()
  await expect.poll(() => server.requests(rows)).toHaveLength(2)
  await app.page.evaluate(() => dispatchEvent(new Event('online')))
  await expect.poll(() => server.requests(rows)).toHaveLength(3)
  await app.receive(rows, sendRecord)
  await app.receive(rows, sendList)
  await card.getByRole('button', { name: '编辑' }).click()
  await app.waitForScreen('businessMeasureEditFirst')
})

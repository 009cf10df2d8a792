/** One enterprise in the campaign: recorded on one day, checked on the next, and read by the city. */
import type { Server } from '../app'
import { investigations } from '../../server/routes/campaign/investigations'
import { checklistFor, detailListOf } from '../../src/records/campaign/checklist'
import { expect, test } from '../app'
import { addFacility, formOf, includeInCampaign, openRecord, photograph } from './steps'

/** Adds the inspector's remaining answers on the server, each with a photo. */
function answerTheRest(server: Server) {
  for (const { detailList } of investigations(server.db('R37'))) {
    for (const item of detailList.filter(({ checkResults, dataFrom }) => !checkResults && dataFrom !== 't5'))
      Object.assign(item, { checkResults: '1', correctFlag: true, fileList: [{ filePath: '/photo' }] })
  }
}

test('a new inspector screens an enterprise in two sessions, and the city sees all the answers', async ({ phone, server }) => {
  test.slow()
  const app = await phone('newcomer', 'R37', 'specificationIndex')
  const registration = app.screen.getByRole('dialog')
  for (const [field, text] of Object.entries({ 真实姓名: '宋新', 所在部门: '东湖区生态环境分局', 手机号码: '13800080009' }))
    await registration.getByLabel(field).fill(text)
  await registration.getByRole('button', { name: '确定' }).click()
  await app.tap(/自利用处置专项/)
  await openRecord(app)
  await app.screen.getByRole('button', { name: '定位到当前位置' }).click()
  await app.tap('确认继续')
  await includeInCampaign(app, '处置', '利用')
  await addFacility(app, '利用', '废油再生装置', ['利用方式', 'R9'], '废矿物油')
  await photograph(app)
  await formOf(app).getByRole('button', { name: '确认' }).click()
  await addFacility(app, '处置', '废液蒸发装置', ['处置方式', 'D9'], '废切削液')
  await formOf(app).getByRole('button', { name: '确认' }).click()
  await app.tap('下一步')
  await app.waitForScreen('businessEstimateList')

  await app.screen.getByText('1:废油再生装置').click()
  await app.tap('暂存')
  await app.answer('保存成功!')
  await app.tap('返回')
  // The record exists by now, so the back key doesn't return to the forms that created it.
  await app.page.goBack()
  await app.waitForScreen('businessEstimateMeasures')

  const nextDay = await phone('newcomer', 'R37', 'businessEstimateMeasures')
  const card = nextDay.card('甲城精密机械有限公司')
  await expect(card).toContainText('宋新排查中')
  await card.getByRole('button', { name: '编辑' }).click()
  await expect(nextDay.screen.getByLabel('经度')).toHaveValue('116.42')
  await nextDay.tap('确认继续')
  await nextDay.tap('下一步')
  await nextDay.screen.getByText('1:废液蒸发装置').click()
  await nextDay.tap('暂存')
  await nextDay.answer('保存成功!')
  await nextDay.tap('返回')
  answerTheRest(server)
  for (const facility of ['废油再生装置', '废液蒸发装置']) {
    await nextDay.screen.getByText(`1:${facility}`).click()
    await nextDay.screen.getByRole('radio', { name: '否' }).click()
    await nextDay.tap('确定')
    await nextDay.answer('保存成功!')
    await nextDay.waitForScreen('businessEstimateList')
  }
  await nextDay.tap('提交')
  await nextDay.answer('提交成功!')
  await nextDay.waitForScreen('businessEstimateMeasures')

  const city = await phone('inspector2', 'R37', 'businessEstimateMeasures')
  await expect(city.screen.locator('.card').first()).toContainText('宋新已排查')
  await city.screen.locator('.card').first().getByRole('button', { name: '查看' }).click()
  await expect(city.screen.getByLabel('经度')).toHaveValue('116.42')
  await city.screen.getByText('设施名称1:废油再生装置').click()
  await city.screen.getByRole('button', { name: '照片1' }).click()
  await city.page.getByRole('button', { name: '关闭' }).last().click()
  await city.page.goBack()
  await city.screen.getByRole('tab', { name: '排查记录' }).click()
  await city.screen.getByRole('button', { name: /排查$/ }).click()
  await city.screen.getByText('1:废油再生装置').last().click()
  await expect(city.screen.getByText('是', { exact: true })).toHaveCount(detailListOf(checklistFor('1', 'R9')).length)
})

import type { App } from '../app'
import { expect, test } from '../app'

const tab = ({ screen }: App, name: string) => screen.getByRole('tab', { name })

async function decide(app: App, result: string, opinion: string) {
  await app.screen.getByRole('radio', { name: result }).click()
  await app.screen.getByLabel('校核意见').fill(opinion)
  await app.tap('保存')
}

test('a driver whose licence number was changed is reviewed by the province, and then leaves its list', async ({ phone }) => {
  const carrier = await phone('carrier', 'belmar', 'transDriver')
  await carrier.card('马力').first().getByRole('button', { name: '马力' }).click()
  await carrier.card('马力').first().getByRole('button', { name: '编辑' }).click()
  await carrier.screen.getByLabel('驾驶证号').fill('660101198803070011')
  await carrier.tap('保存')
  await carrier.answer('保存成功')

  const app = await phone('province', 'belmar', 'transportReview')
  await app.card('丙运').first().getByRole('button', { name: '校核' }).click()
  await tab(app, '司机信').click()
  await expect(app.screen.locator('.card')).toHaveCount(3)
  await app.card('马力').first().getByRole('button', { name: '校核' }).click()
  await expect(app.screen).toContainText('驾驶证号660101198803070011')
  await expect(app.screen.getByRole('img', { name: '驾驶证正面' })).not.toHaveJSProperty('naturalWidth', 0)
  await expect(app.screen.locator('.facts')).toContainText([/马力/, /卫国.*校核通过/, /王五.*待校核/])
  await app.tap('保存')
  await app.answer('请选择校核结果!')
  await decide(app, '不通过', ' ')
  await app.answer('请输入校核意见!')
  await decide(app, '不通过', '照片与证号不符')
  await app.answer('校核成功!')
  await app.waitForScreen('transportDriverList')
  await expect(app.card('欧阳建国').first()).toBeVisible()
  await expect(app.card('马力').first()).toHaveCount(0)
})

test('vehicles, escorts and trailers are each searched and reviewed through their own requests', async ({ phone, server }) => {
  const app = await phone('province', 'belmar', 'transportReview')
  await app.card('丙运').first().getByRole('button', { name: '校核' }).click()
  const kinds = [
    ['车辆信', '/tTranCars/1/5', { platenumbe: '', capacity: '', status: '' }, '青A6K330', '/tBasTranExamine/saveCarExamine', 'C3104'],
    ['押运员', '/tBasTranEscort/1/5', { escortname: '', escorttel: '', escortidnumber: '', status: '' }, '古丽米热', '/tBasTranExamine/saveEscortExamine', 'P3103'],
    ['挂车信', '/tTranTrailer/1/5', { platenumbe: '', capacity: '', status: '' }, '青A0385挂', '/tBasTranExamine/saveTrailerExamine', 'T3102'],
  ] as const
  for (const [name, list, filter, entry, save, examineid] of kinds) {
    await tab(app, name).click()
    await app.card(entry).first().getByRole('button', { name: '校核' }).click()
    expect(server.requests(list)[0]).toEqual({ ...filter, approvalResult: '1', enterid: 'E3001' })
    await decide(app, '校核通过', '同意')
    await app.answer('校核成功!')
    await expect(app.card(entry).first()).toHaveCount(0)
    expect(server.requests(save)).toEqual([{ approvalResult: '3', approvalOpinion: '同意', enterid: 'E3001', examineid }])
  }
})

test('a transport unit can be reviewed only once, even from a list that is still out of date', async ({ phone, server }) => {
  const app = await phone('province', 'belmar', 'department')
  await expect(app.screen.getByRole('button', { name: '运输单位校核' })).toHaveText(/^1/)
  await app.screen.getByRole('button', { name: '运输单位校核' }).click()
  await expect(app.screen.locator('.card')).toHaveCount(1)
  await app.screen.getByText('查询', { exact: true }).click()
  await app.answer('请输入企业名称')
  expect(server.requests('/tEntEnterprise/pageExamine/1/5')).toHaveLength(1)
  await app.screen.getByRole('searchbox').fill('安达')
  await app.screen.getByText('查询', { exact: true }).click()
  await app.card('乙港安达').first().getByRole('button', { name: '校核' }).click()
  await expect(app.screen).toContainText('卫国')
  await expect(app.screen.getByRole('button', { name: '保存' })).toHaveCount(0)
  await app.tap('返回')

  await app.screen.getByRole('searchbox').fill('丙运')
  await app.screen.getByText('查询', { exact: true }).click()
  await app.card('丙运').first().getByRole('button', { name: '校核' }).click()
  await expect(app.screen).toContainText('经营范围危险废物/医疗废物/')
  await decide(app, '校核通过', '许可证有效')
  await app.answer('校核成功!')
  await expect(app.card('校核明细')).toContainText('许可证有效')
  await tab(app, '司机信').click()
  await tab(app, '企业信').click()
  await expect(app.screen).toContainText('许可证有效')
  await expect(app.screen.getByRole('button', { name: '保存' })).toHaveCount(0)

  // The list is still out of date: if it didn't block taps, a quick one would open the unit for another review.
  const sendReply = server.holdReply('/tEntEnterprise/pageExamine/1/5')
  await app.tap('返回')
  await app.waitForScreen('transportReview')
  await app.card('丙运').first().getByRole('button', { name: '校核' }).click({ force: true })
  await app.waitForSentRequests()
  await app.waitForScreen('transportReview')
  sendReply()
})

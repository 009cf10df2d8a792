import type { AssessmentRow } from '../../src/records/businessEstimate/record'
import dayjs from 'dayjs'
import { assessments } from '../../server/routes/assessments/assessmentSeed'
import { returnDeadline } from '../../src/records/businessEstimate/returns'
import { expect, test } from '../app'

test('the creator of an assessment can request its return once, within 30 days and the same year', () => {
  const row = { creatorId: 'U1', dataStatus: '1', thcs: '0', assessmentType: '2', years: '2024', sendDate: '2024-03-15 10:20:00' } as AssessmentRow
  const cases: [changed: Partial<AssessmentRow>, now: string, deadline?: string][] = [
    [{}, '2024-04-10 09:00:00', '2024-04-15'],
    [{}, '2024-04-14 10:19:59', '2024-04-15'],
    [{}, '2024-04-14 10:20:00'],
    [{ sendDate: '2024-01-31 08:00:00' }, '2024-02-02 08:00:00', '2024-02-29'],
    [{ sendDate: '2024-12-20 08:00:00' }, '2024-12-30 08:00:00', '2024-12-31'],
    [{ sendDate: '2024-12-20 08:00:00' }, '2025-01-01 08:00:00'],
    [{ creatorId: 'U2' }, '2024-03-16 08:00:00'],
    [{ thcs: '1' }, '2024-03-16 08:00:00'],
    [{ assessmentType: '1' }, '2024-03-16 08:00:00'],
    [{ dataStatus: '4' }, '2024-03-16 08:00:00'],
  ]
  for (const [changed, now, deadline] of cases)
    expect(returnDeadline({ ...row, ...changed }, { id: 'U1' }, dayjs(now)), `${JSON.stringify(changed)} ${now}`).toBe(deadline)
})

test('a county asks for an assessment back, and its city grants it', async ({ phone, server }) => {
  const assessment = assessments(server.db('R37')).find(({ enterId, creatorId, dataStatus }) => enterId === 'E1001' && creatorId === 'U8013' && dataStatus === '1')!
  const county = await phone('inspector3', 'R37', 'specificationIndex')
  await county.tap(/企业评估/)
  await county.tap('确定')
  await county.card('甲城精密机械有限公司').getByRole('heading').click()
  await county.screen.getByRole('tab', { name: '评估记录' }).click()
  await county.tap('退回')
  await county.screen.getByRole('dialog', { name: '退回理由' }).getByRole('textbox').fill('漏评一项')
  await county.screen.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await county.answer('提交成功!')
  await expect(county.screen.getByText('申请退回')).toBeVisible()

  const city = await phone('inspector2', 'R37', 'specificationIndex')
  await city.tap(/待办提醒/)
  const request = city.card('漏评一项')
  server.replyOnce('/tStandardizedAssessmentEnterpriseController/updateAccess', { code: '500', message: '系统繁忙' })
  await request.getByRole('button', { name: '同意退回', exact: true }).click()
  await city.answer('确定同意退回？')
  await city.answer('系统繁忙')
  await expect(request).not.toContainText('审批结果')
  await request.getByRole('button', { name: '同意退回', exact: true }).click()
  await city.answer('确定同意退回？')
  await expect(request).toContainText('审批人员顾城')
  await expect(request.getByRole('button', { name: /同意退回/ })).toHaveCount(0)
  expect(assessment).toMatchObject({ dataStatus: '3', thcs: '1' })

  await county.open('applyRemindIndex')
  await expect(county.card('漏评一项').getByRole('button', { name: '重新进行规范化评估' })).toBeVisible()
})

test('a return request can only be refused with a reason, which is then shown with the request', async ({ phone, server }) => {
  const province = await phone('inspector1', 'R37', 'applyRemindIndex')
  const request = province.card('西岭彩虹涂料有限公司')
  await request.getByRole('button', { name: '不同意退回' }).click()
  const sheet = province.screen.getByRole('dialog')
  await sheet.getByRole('button', { name: '确定' }).click()
  await expect(sheet).toContainText('请输入')
  await sheet.getByRole('textbox').fill('评分依据充分')
  await sheet.getByRole('button', { name: '确定' }).click()
  await expect(request).toContainText('驳回理由评分依据充分')
  expect(server.requests('/tStandardizedAssessmentEnterpriseController/updateAccess')).toMatchObject([{ dataStatus: '4', returnInfo: { auditResult: '不同意' } }])
})

test('a granted return still shows as granted after the assessment was redone', async ({ phone, server }) => {
  const row = { pkId: 'A1', name: '甲城精密机械有限公司', dataStatus: '5', returnInfo: { auditResult: '同意' } }
  server.replyOnce('/tStandardizedAssessmentEnterpriseController/assess/1/5', { code: '200', data: { result: [row], recordCount: 1 } })
  const city = await phone('inspector2', 'R37', 'applyRemindIndex')
  await expect(city.card('甲城精密机械有限公司')).toContainText('审批结果同意')
})

test('only the creator of a draft can delete it', async ({ phone, server }) => {
  const drafts = () => assessments(server.db('R37')).filter(({ enterId, dataStatus }) => enterId === 'E1002' && dataStatus === '0')
  const data = { enterId: 'E1002' }
  const province = await phone('inspector1', 'R37')
  await province.open('businessEstimateStandDetail', { data })
  await expect(province.screen.getByText('暂存')).toBeVisible()
  await expect(province.screen.getByRole('button', { name: '删除' })).toBeHidden()

  const city = await phone('inspector2', 'R37')
  await city.open('businessEstimateStandDetail', { data })
  await city.tap('删除')
  await city.answer('删除操作不可撤销', '确认')
  await city.answer('删除成功！')
  await expect(city.screen.getByRole('button', { name: '删除' })).toBeHidden()
  expect(drafts()).toEqual([])
})

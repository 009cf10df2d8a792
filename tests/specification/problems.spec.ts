import type { App } from '../app'
import dayjs from 'dayjs'
import { assessments } from '../../server/routes/assessments/assessmentSeed'
import { faultOf } from '../../src/records/businessEstimate/problems'
import { datePattern } from '../../src/records/dates'
import { expect, test } from '../app'

async function takeDate(app: App) {
  const sheet = app.screen.getByRole('dialog')
  await sheet.getByRole('button', { name: '确定' }).click()
  await expect(sheet).toBeHidden()
}

test('a report on a problem is checked in order, and its deadline can be extended only once', () => {
  const photo = [{ filePath: '/1' }]
  const rectified = { dataStatus: '1', zgsm: '已修补', problemFileList: photo, finishDate: dayjs().format(datePattern) }
  const cases: [answers: object, wasExtended: boolean, newDeadline: string, fault?: string][] = [
    [{}, false, '', '请选择是否完成整改！'],
    [{ dataStatus: '0' }, false, '', '请选择是否延期！'],
    [{ dataStatus: '0', sfyq: '1' }, false, '', '请选择延长整改时间！'],
    [{ dataStatus: '0', sfyq: '1' }, false, '2026-05-01', '未延长整改时限，请修改！'],
    [{ dataStatus: '0', sfyq: '1' }, false, '2026-05-02'],
    [{ dataStatus: '0', sfyq: '1' }, true, '2026-05-01'],
    [{ ...rectified, zgsm: '' }, false, '', '请填写完成整改说明！'],
    [{ ...rectified, problemFileList: [] }, false, '', '请上传相关证明材料！'],
    [{ ...rectified, finishDate: '' }, false, '', '请选择完成整改时间！'],
    [{ ...rectified, finishDate: dayjs().add(1, 'day').format(datePattern) }, false, '', '完成整改时间不能大于当前时间！'],
    [rectified, false, ''],
  ]
  for (const [answers, wasExtended, newDeadline, fault] of cases)
    expect(faultOf({ rectifyDate: '2026-05-01 00:00:00', ...answers }, wasExtended, newDeadline), JSON.stringify(answers)).toBe(fault)
})

test('a problem gets a later deadline, is then recorded as rectified, and the enterprise can read that', async ({ phone, server }) => {
  const before = dayjs().subtract(2, 'day').format(datePattern)
  const questions = () => assessments(server.db('R37')).find(({ enterId, creatorId, dataStatus }) => enterId === 'E1001' && creatorId === 'U8013' && dataStatus === '1')!.detailList.flatMap(({ questionList }) => questionList ?? [])
  questions().forEach(question => question.rectifyDate = before)
  const app = await phone('inspector3', 'R37', 'specificationIndex')
  await app.tap(/问题追踪/)
  await app.screen.getByRole('radiogroup', { name: '类型' }).getByRole('radio').last().click()
  await app.tap('确定')
  await app.tap('查询条件')
  await expect(app.screen.getByLabel('关键字搜索')).toBeInViewport()
  await app.tap('确定')
  await app.card('甲城精密机械有限公司').getByRole('button', { name: '处理' }).click()
  expect(server.requests('/tBasNationalStandardized/pageStandizedProblemList/1/10').at(-1))
    .toEqual({ dwmc: '', areaCode: '660101', type: 0, sfcq: 1, sfyq: 1, checkerName: '', proStatus: 1, startDate: '', endDate: '' })
  await app.tap('确定')
  await app.answer('尚有问题未填写是否完成整改，请完成后再提交。')

  await app.card('问题1').click()
  await app.screen.getByRole('radiogroup', { name: '是否完成整改' }).getByRole('radio', { name: '否' }).click()
  await app.screen.getByRole('radiogroup', { name: '是否延长整改时限' }).getByRole('radio', { name: '是' }).click()
  await app.tap('确定')
  await app.answer('未延长整改时限，请修改！')
  await app.screen.getByRole('textbox', { name: '延长整改时间' }).click()
  const year = app.screen.getByRole('dialog').locator('.van-picker-column').first()
  await year.getByText(`${dayjs(before).year() + 1}年`).click()
  await takeDate(app)
  await app.tap('确定')
  await app.answer('保存成功!')
  await expect(app.card('问题1')).toContainText('已延期')
  expect(questions()[0].rectifyDate.slice(0, 4)).toBe(String(dayjs(before).year() + 1))

  await app.card('问题1').click()
  await app.screen.getByRole('radio', { name: '是' }).click()
  await app.screen.getByLabel('完成整改说明').fill('标签已补齐')
  await app.screen.getByLabel('添加照片').setInputFiles('public/icon.svg')
  await expect(app.screen.getByRole('button', { name: '照片1', exact: true })).toHaveCount(2)
  await app.screen.getByRole('textbox', { name: '完成整改时间' }).click()
  await takeDate(app)
  await app.tap('确定')
  await app.answer('保存成功!')
  await expect(app.card('问题1')).toContainText('已完成整改')

  const producer = await phone('producer', 'R37')
  await producer.open('businessStandProblemModel')
  await producer.tap('确定')
  await producer.tap('查看')
  await producer.card('问题1').click()
  await producer.waitForScreen('problemView')
  await expect(producer.screen.getByText('标签已补齐')).toBeVisible()
})

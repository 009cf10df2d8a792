import dayjs from 'dayjs'
import { completionStatus, deadlineStatus, deadlineTexts } from '../../src/records/deadlines'
import { expect, test } from '../app'
import { answerAll, photo, takeToday, underScreening } from './facilities'

const day = (days: number) => dayjs().add(days, 'day').format('YYYY-MM-DD')

test('a problem is listed as a warning until the inspector has reported with photos that it is solved', async ({ phone, server }) => {
  const { record } = underScreening(server, ['1', 'R9', '废机油再生装置'])
  const { detailList } = answerAll(server, record.technologyList[0], '1')
  Object.assign(detailList[0], { checkResults: '0', problemFlag: '1', problem: '未办理环评', correctiveAction: '限期补办', correctiveDate: day(2) })

  const province = await phone('inspector1', 'R37', 'specialMeasuresIndex')
  await province.tap(/超期预警\s*3/)
  await province.tap('确定')
  await expect(province.screen.getByText('还剩2天超期')).toHaveCount(2)
  await province.screen.getByText('东湖顺达汽车维修有限公司').click()
  await province.screen.getByText('问题1').click()
  await province.waitForScreen('businessProblemView')
  await province.tap('返回')
  await province.tap('返回')
  await province.waitForScreen('businessWarningEstimate')

  const app = await phone('inspector3', 'R37', 'businessProblemModel')
  await app.tap('确定')
  await expect(app.screen.getByText('该查询条件下问题数为0')).toBeVisible()
  await expect(app.screen.getByText('查询条件：整改中、已超期')).toBeVisible()
  await app.tap('返回')
  await app.screen.getByRole('radiogroup', { name: '是否超期' }).getByText('全部').click()
  await app.tap('确定')
  await app.tap('处理')
  expect(server.requests('/tuseDisposalInfo/pageDisposalProblemList/1/10').at(-1)).toMatchObject({ zt: '1', sfcq: 0 })
  await app.tap('确定')
  await app.answer('尚有问题未填写是否完成整改，请完成后再提交。')
  await app.screen.getByText('问题1').click()
  await app.tap('确定')
  await app.answer('请选择是否完成整改！')
  await app.screen.getByRole('radiogroup', { name: '是否完成整改' }).getByText('是').click()
  await app.screen.getByLabel('完成整改说明').fill('已取得批复')
  await app.tap('确定')
  await app.answer('请上传相关证明材料！')
  await app.screen.getByLabel('添加照片').setInputFiles(photo)
  await takeToday(app, '完成整改时间')
  server.replyOnce('/tuseDisposalInfo/saveTUsedisposalInvestigationDetail', { code: '500', message: '系统繁忙' })
  await app.tap('确定')
  await app.answer('系统繁忙')
  await app.tap('确定')
  await app.answer('保存成功!')
  await expect(app.screen.getByText('已完成整改')).toBeVisible()
  await expect(app.screen.getByText('未超期')).toBeVisible()

  await province.open('specialMeasuresIndex')
  await expect(province.screen.getByRole('button', { name: /超期预警\s*2/ })).toBeVisible()
})

test('a report on a problem sends its date without a time, and the other fields unchanged', async ({ phone, server }) => {
  const path = '/tuseDisposalInfo/saveTUsedisposalInvestigationDetail'
  const data = { pkId: 'P1', years: 2024, problemStatus: 1, prove: '已取得批复', problemFileList: [{ filePath: '/photo' }], proveDate: `${day(0)} 00:00:00` }
  const app = await phone('inspector3', 'R37', 'specificationIndex')
  await app.open('businessProblemDetail', { data, info: {} })
  server.replyOnce(path, { code: '500', message: '系统繁忙' })
  await app.tap('确定')
  await app.answer('系统繁忙')
  expect(server.requests(path)).toEqual([{ ...data, problemStatus: '1', proveDate: day(0) }])
})

test('deadlines are counted in whole days, and worded differently in each list', () => {
  const { problems, warnings } = deadlineTexts
  const deadlineTextsByTime = ['2024-05-07T18:00Z', '2024-05-08T12:00Z', '2024-05-09T12:00Z', '2024-05-10T06:00Z', '2024-05-12T00:00Z']
    .map(now => [problems, warnings].map(texts => deadlineStatus('2024-05-10', texts, Date.parse(now))?.text))
  expect(deadlineTextsByTime).toEqual([['剩余2天', '还剩2天超期'], ['剩余2天', '还剩2天超期'], ['剩余1天', '还剩1天超期'], ['今天超期', '今日超期'], ['超期1天', '已超期1天']])
  expect(['2024-05-10 00:00:00', '2024-05-10T00:00:00', '2024-05-10 18:00:00', Date.parse('2024-05-10T00:00+08:00')].map(deadline => deadlineStatus(deadline, problems, Date.parse('2024-05-11T06:00Z'))?.text))
    .toEqual(['超期1天', '超期1天', '超期1天', '超期1天'])
  expect(['2024-05-10', '2024-05-13', ''].map(done => completionStatus('2024-05-10', done)?.text)).toEqual(['未超期', '超期3天', undefined])
  expect(['2024-05-11 09:00:00', '2024-05-11 19:00:00'].map(done => completionStatus('2024-05-10 18:00:00', done)?.text)).toEqual(['未超期', '超期1天'])
})

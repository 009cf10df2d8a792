import type { App } from '../app'
import dayjs from 'dayjs'
import { roundsOf } from '../../server/routes/campaign/rechecks'
import { expect, test } from '../app'
import { answerAll, editorIn, investigationsOf, takeToday, underScreening } from './facilities'

async function recheck(app: App, round: RegExp) {
  await app.open('specialMeasuresIndex')
  await app.tap(/企业排查/)
  await app.tap('确定')
  await app.card('东湖顺达汽车维修有限公司').getByRole('button', { name: '复核' }).click()
  await app.tap('下一步')
  const section = app.screen.locator('section').filter({ has: app.page.getByRole('button', { name: round }) })
  await section.getByRole('button', { name: '复核', exact: true }).click()
}

test('a screening is rechecked by the city and then the province, whose new problem becomes a warning', async ({ phone, server }) => {
  const { record } = underScreening(server, ['1', 'R9', '废机油再生装置'], ['3', 'C1', '水泥窑协同处置线'])
  record.status = '7'
  record.technologyList.forEach((facility) => {
    answerAll(server, facility, '1')
    facility.status = '1'
  })

  const city = await phone('inspector2', 'R37', 'specificationIndex')
  await recheck(city, /\d排查$/)
  await city.waitForScreen('businessRecheckList')
  await city.tap('提交')
  await city.answer('请复核完全部设施再提交！')
  await city.screen.getByText('1:废机油再生装置').click()
  await expect(city.screen.getByText('一、设施核查4/4')).toBeVisible()
  await city.tap('暂存')
  await city.answer('保存成功!')
  await city.tap('返回')
  await expect(city.screen.getByText('复核中')).toBeVisible()

  // The rechecks are listed even if the server returns no record of the enterprise.
  const province = await phone('inspector1', 'R37', 'specificationIndex')
  server.replyOnce('/tuseDisposalInfo/getDisEnterInfo', { code: '200' })
  await recheck(province, /\d复核$/)
  await province.answer('尚有复核未提交，无法开启新的复核！')

  // On another day, the city goes on with its own answers.
  const nextDay = await phone('inspector2', 'R37', 'specificationIndex')
  await recheck(nextDay, /\d复核$/)
  await nextDay.waitForScreen('businessRecheckList')
  for (const facility of ['1:废机油再生装置', '1:水泥窑协同处置线']) {
    await nextDay.screen.getByText(facility).click()
    await nextDay.tap('确定')
    await nextDay.answer('保存成功!')
    await nextDay.waitForScreen('businessRecheckList')
  }

  // The first phone still shows the old list. Opening one facility there updates the status of both.
  await city.screen.getByText('1:废机油再生装置').click()
  await expect(city.screen.getByText('一、设施核查4/4')).toBeVisible()
  await city.tap('返回')
  await expect(city.screen.getByText('已复核')).toHaveCount(2)

  await nextDay.tap('提交')
  await nextDay.answer('提交成功!')
  await nextDay.waitForScreen('businessRecheckView')
  expect(investigationsOf(server, record.enterId)).toHaveLength(4)

  await recheck(province, /\d复核$/)
  await province.waitForScreen('businessRecheckList')
  await expect(province.screen.getByText('未复核')).toHaveCount(2)
  await province.screen.getByText('1:废机油再生装置').click()
  await province.screen.getByRole('radio', { name: '是' }).click()
  await province.tap('确定')
  await province.answer('请完善其他问题！')
  const editor = editorIn(province, '其他问题')
  await editor.getByLabel('存在问题').fill('危险废物标识缺失')
  await editor.getByLabel('整改措施').fill('补设标识')
  await takeToday(province, '整改时限')
  await province.page.goBack()
  await expect(editor).toBeHidden()
  await province.tap('确定')
  await province.answer('保存成功!')

  // What the province hasn't rechecked yet keeps the city's answers.
  const [, cityRound, provinceRound] = roundsOf(server.db('R37'), record)
  expect(provinceRound.xtsz[0].pkId).toBe(cityRound.xtsz[0].pkId)

  await province.open('businessWarningModel')
  await province.tap('确定')
  await expect(province.screen.getByText(`${dayjs().format('YYYY-MM-DD')}复核`)).toBeVisible()
  await expect(province.screen.getByText('危险废物标识缺失')).toBeVisible()
})

test('a recheck whose reply was lost is continued, and not started again from the screening', async ({ phone, server }) => {
  const { record } = underScreening(server, ['1', 'R9', '废机油再生装置'])
  record.status = '7'
  answerAll(server, record.technologyList[0], '1')
  const city = await phone('inspector2', 'R37', 'specificationIndex')
  await recheck(city, /\d排查$/)
  await city.waitForScreen('businessRecheckList')
  await city.screen.getByText('1:废机油再生装置').click()
  await city.screen.getByRole('radio', { name: '是' }).click()
  await city.screen.getByRole('button', { name: '其他问题' }).click()
  await editorIn(city, '其他问题').getByLabel('存在问题').fill('标识缺失')
  await city.page.goBack()
  await city.page.route('**/saveRecheckInvestigation', route => route.fetch().then(() => route.abort()), { times: 1 })
  await city.tap('暂存')
  await city.answer('没有收到服务器的答复')
  await city.tap('返回')
  await city.answer('填写的内容尚未保存')
  await city.waitForScreen('businessRecheckList')
  await city.screen.getByText('1:废机油再生装置').click()
  await city.screen.getByRole('button', { name: '其他问题' }).click()
  await expect(editorIn(city, '其他问题').getByLabel('存在问题')).toHaveValue('标识缺失')
})

import { ranksOf } from '../../src/mobile/specialMeasures/recheck/summary'
import { expect, test } from '../app'
import { answerAll, underScreening } from './facilities'

test('the summary counts the screened enterprises and their problems in each area', async ({ phone, server }) => {
  const { record } = underScreening(server, ['1', 'R9', '废机油再生装置'])
  record.status = '7'
  const { detailList } = answerAll(server, record.technologyList[0], '1')
  Object.assign(detailList[0], { checkResults: '0', problemFlag: '1', problem: '未办理环评', correctiveAction: '补办', correctiveDate: '2099-12-31' })
  const app = await phone('inspector1', 'R37', 'businessSummary')
  await expect(app.screen.getByText('2家企业共发现3个问题')).toBeVisible()
  await expect(app.screen.locator('.card').nth(1)).toContainText('甲城市')
  await app.screen.getByLabel('行政区划').click()
  await app.screen.getByText('甲城市').last().click()
  await app.screen.getByRole('dialog').getByText('确定').click()
  await app.tap('查询')
  await expect(app.screen.locator('.card').nth(1)).toContainText('东湖区')
  await expect(app.screen.locator('.card').nth(1)).toContainText('问题总数1')
})

test('adjacent rows with the same share have the same rank', () => {
  const ranks = (shares: string) => ranksOf([...shares].map(bl => ({ bl }))).join('')
  expect([ranks('aabbc'), ranks('aba'), ranks('')]).toEqual(['11223', '123', ''])
})

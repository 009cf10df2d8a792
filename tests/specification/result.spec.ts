import type { Call } from '../../server/api'
import type { Assessment } from '../../server/routes/assessments/assessmentSeed'
import type { Server } from '../app'
import { assessmentRow } from '../../server/routes/assessments/assessments'
import { assessments } from '../../server/routes/assessments/assessmentSeed'
import { expect, test } from '../app'

const year = new Date().getFullYear()

function storedRow(server: Server, matches: (row: Assessment) => boolean) {
  const db = server.db('R37')
  const row = assessments(db).find(matches)!
  const data = assessmentRow({ db } as Call, row)
  return { row, data: { ...data, homeAddress: data.qhdm } }
}

test('an enterprise reads its city\'s assessment of last year, with the checklist of that year', async ({ phone, server }) => {
  const { data } = storedRow(server, ({ enterid, years }) => enterid === 'E7001' && Number(years) === year - 1)
  const app = await phone('assessed', 'R37', 'specificationIndex')
  await app.open('bussinessEstimateStandInfo', { data })
  const item = app.screen.locator('.item').filter({ hasText: '依据标识标签规范' })
  await expect(item).toContainText('0.5分')
  await item.getByRole('button', { name: '查看问题1' }).click()
  await expect(app.screen.getByRole('dialog', { name: '问题1' })).toContainText('3个废油桶没有粘贴标签')
  await app.screen.getByRole('dialog').getByRole('button', { name: '关闭' }).click()
  await expect(app.screen.getByRole('button', { name: /顾城评估/ })).toBeDisabled()
  expect(server.requests('/tBasNationalStandardized/getClassfication')[0]).toMatchObject({ year: String(year - 1), roleId: 'gfhkhqy-1', areaCode: '660102' })
})

test('after a veto, the breakdown still shows the original scores', async ({ phone, server }) => {
  const { row, data } = storedRow(server, ({ enterid, creatorName }) => enterid === 'E2001' && !!creatorName)
  Object.assign(row.detailList.find(({ itemText }) => itemText === '否决项')!, { denyFlag: '1', denyReason: '超范围经营' })
  const app = await phone('inspector1', 'R37', 'specificationIndex')
  await app.open('bussinessEstimateStandInfo', { data: { ...data, totalscore: '0', evaluationResult: '不达标' } })
  await expect(app.screen.getByText('超范围经营')).toBeVisible()
  await app.tap('查看国家指标得分明细')
  await expect(app.screen.locator('.summary')).toContainText('实际基础得分69分加分项得分0分是否有否决项有换算后得分有否决项总分计为0')
})

test('the reviewer of a return request sees the assessment with the bonuses that were given', async ({ phone, server }) => {
  const { row, data } = storedRow(server, ({ enterid, dataStatus }) => enterid === 'E1003' && dataStatus === '2')
  Object.assign(row.detailList.find(({ itemText }) => itemText === '减量化和资源化')!, { itemText: '清洁生产', selfScore: '0.8', denyReason: '通过清洁生产审核' })
  const app = await phone('inspector2', 'R37', 'specificationIndex')
  await app.open('bussinessApplyStandInfo', { data })
  await expect(app.screen.getByRole('button', { name: '清洁生产' })).toContainText('0.8分')
  await expect(app.screen.getByText('十一、利用设施环境管理')).toBeHidden()
  await expect(app.screen.getByText('3分(地方)')).toBeVisible()
  await expect(app.screen.getByRole('button', { name: '查看国家指标得分明细' })).toBeHidden()
})

import type { BonusItem, Checklist, EnterpriseKind } from '../../src/records/businessEstimate/checklist'
import { expect, test } from '@playwright/test'
import { enterpriseStandard } from '../../server/routes/assessments/enterpriseStandard'
import { createChecklist, itemsIn, roleOf } from '../../src/records/businessEstimate/checklist'
import { mayNotApply } from '../../src/records/businessEstimate/itemTexts'
import { faultOf, formatDeadline, recordOf, restoreChecklist } from '../../src/records/businessEstimate/record'
import { addProblem, addScore, batchScore, fullTotalOf, gradeOf, minusScore, summaryOf, toggleSuit, totalsOf } from '../../src/records/businessEstimate/scoring'

const producer = { qylx: '1', utilizeHave: '1', disposalHave: '0' }
const operator = { qylx: '2' }

const publishedFor = (kind: EnterpriseKind, area = '660101') => enterpriseStandard('2026', roleOf(kind), area)
const checklistFor = (kind: EnterpriseKind = producer) => createChecklist(publishedFor(kind), kind)
const itemWith = ({ classes }: Checklist, text: string) => itemsIn(classes).find(({ content }) => content.includes(text))!
const bonusNamed = ({ addInfo }: Checklist, text: string) => addInfo.find(({ content }) => content.includes(text))!

const recordHeader = { enterId: 'E1', assessmentType: '2', assessmentLevel: '660100', bz: '', years: 2026, dataStatus: '0' }

test('a new checklist has the enterprise\'s sections at full score, and keeps bonuses and veto apart', () => {
  const labels = (kind: EnterpriseKind) => checklistFor(kind).classes.map(({ label }) => label.split('、')[0]).join('')
  expect(labels(producer)).toBe('一二三四五六七八九十十一十三')
  expect(labels({ ...producer, utilizeHave: '0' })).toBe('一二三四五六七八九十十三')
  expect(labels({ qylx: '3' })).toBe('一二三四五六七八九十十一十二十三')
  const { addInfo, definedInfo, explainInfo } = checklistFor()
  expect(addInfo.map(({ content }) => content)).toEqual(['信息化管理水平', '减量化和资源化', '参加环境污染责任保险'])
  expect([definedInfo?.label, explainInfo?.label]).toEqual(['否决项', '说明'])
  expect([producer, { ...producer, utilizeHave: '0' }, { ...producer, disposalHave: '1' }, operator].map(kind => fullTotalOf(checklistFor(kind)))).toEqual([60, 50, 70, 70])
  expect(totalsOf(checklistFor())).toEqual({ scoreSum: 60, proSum: 3 })
})

test('each item\'s score changes by the item\'s own step, between 0 and its full score', () => {
  const producers = checklistFor()
  for (const [checklist, text, after] of [
    [producers, '2.危险废物的容器', [0.5, 0, 0, 0.5]],
    [producers, '15.按照预案', [0.5, 0, 0, 0.5]],
    [producers, '17.按照国家有关规定', [2.5, 0, 0, 2.5]],
    [producers, '9.按照危险废物特性', [3, 2, 1, 2]],
    [checklistFor(operator), '3.危险废物的容器', [0.5, 0, 0, 0.5]],
    [checklistFor(operator), '10.利用处置过程新产生', [2.5, 0, 0, 2.5]],
  ] as const) {
    const item = itemWith(checklist, text)
    const scores = [minusScore, minusScore, minusScore, addScore].map((changeScore) => {
      changeScore(item)
      return item.scoreActual
    })
    expect(scores, text).toEqual(after)
  }
  // "13.收集、…" contains the whole text of the third item, including its number.
  const item = { ...itemWith(producers, '3.收集'), content: `1${itemWith(producers, '3.收集').content}`, score: 0.75, scoreActual: 0.75 }
  minusScore(item)
  expect(item.scoreActual).toBe(0.25)
  minusScore(item)
  expect(item.scoreActual).toBe(0)
})

test('an item has problems only below full score, and their texts return when it loses points again', () => {
  const checklist = checklistFor()
  const item = itemWith(checklist, '17.')
  minusScore(item)
  expect(item.questionList).toMatchObject([{ itemId: item.stypeId, itemSort: 1, problemDetail: '', img: [] }])
  item.questionList[0].problemDetail = '地面开裂'
  addProblem(item)
  minusScore(item)
  expect(item.questionList.map(({ itemSort, problemDetail }) => [itemSort, problemDetail])).toEqual([[1, '地面开裂'], [2, '']])
  addScore(item)
  addScore(item)
  expect(item.questionList).toEqual([])
  minusScore(item)
  expect(item.questionList.map(({ problemDetail }) => problemDetail)).toEqual(['地面开裂', ''])
  itemsIn(checklist.classes).forEach(minusScore)
  batchScore(checklist)
  expect(totalsOf(checklist)).toEqual({ scoreSum: 60, proSum: 3 })
  expect(itemsIn(checklist.classes).flatMap(({ questionList }) => questionList)).toEqual([])
})

test('an item that does not apply counts in full, and is listed separately in the breakdown', () => {
  const checklist = checklistFor()
  const item = itemWith(checklist, '12.跨省')
  expect([mayNotApply(item), mayNotApply(itemWith(checklist, '17.'))]).toEqual([true, false])
  minusScore(item)
  toggleSuit(item)
  minusScore(itemWith(checklist, '9.'))
  bonusNamed(checklist, '信息化').selfScore = 0.1
  bonusNamed(checklist, '减量化').selfScore = 0.2
  bonusNamed(checklist, '保险').selfScore = 1
  expect(item).toMatchObject({ suitFlag: 'false', scoreActual: 2, questionList: [] })
  expect(totalsOf(checklist)).toEqual({ scoreSum: 59.3, proSum: 4 })
  expect(summaryOf(checklist)).toEqual({ finalSorce: 59.3, addSorce: 0.3, choseNum: 1, baseSorce: 57 })
  toggleSuit(item)
  expect(item).toMatchObject({ suitFlag: 'true', scoreActual: 2 })
})

test('the thresholds of the grades depend on the enterprise\'s kind and facilities', () => {
  for (const [qylx, utilizeHave, disposalHave, good, fair] of [
    ['2', '0', '0', 56, 42],
    ['1', '1', '1', 56, 42],
    ['1', '1', '0', 48, 36],
    ['3', '0', '1', 48, 36],
    ['1', '0', '0', 40, 30],
    ['1', '1', undefined, 40, 30],
  ] as const)
    expect([good, good - 0.5, fair, fair - 0.5].map(total => gradeOf({ qylx, utilizeHave, disposalHave }, total)), `${qylx} ${utilizeHave} ${disposalHave}`).toEqual(['达标', '基本达标', '基本达标', '不达标'])
})

test('a veto fails the enterprise and sets its national total to 0, until the veto is withdrawn', () => {
  const checklist = checklistFor()
  Object.assign(checklist, { denyValue: '1', denyReason: '委托无证单位' })
  minusScore(itemWith(checklist, '使用电子标签'))
  const record = recordOf(checklist, producer, recordHeader)
  expect(record).toMatchObject({ totalscore: '0', proscore: 2, evaluationResult: '不达标' })
  expect(record.detailList.at(-1)).toMatchObject({ itemText: '否决项', selfScore: '0', standardScore: '0', denyFlag: '1', denyReason: '委托无证单位' })
  checklist.denyValue = '0'
  expect(recordOf(checklist, producer, recordHeader)).toMatchObject({ totalscore: 60, evaluationResult: '达标' })
})

test('missing details are reported kind by kind, each with the first problem that lacks it', () => {
  const checklist = checklistFor()
  const [first, second] = ['2.', '17.'].map((number) => {
    const item = itemWith(checklist, number)
    minusScore(item)
    return item.questionList[0]
  })
  Object.assign(first, { problemDetail: '无标签', measure: '补贴', rectifyDate: '2026-12-31' })
  Object.assign(second, { problemDetail: '地面开裂', img: [{ filePath: '/1' }] })
  expect(faultOf(checklist)).toEqual({ text: '整改措施不能为空！', problem: second })
  second.measure = '修补'
  expect(faultOf(checklist)).toEqual({ text: '整改时间不能为空！', problem: second })
  second.rectifyDate = '2026-12-31'
  expect(faultOf(checklist)).toEqual({ text: '请上传问题图片！', problem: first })
  checklist.denyValue = '1'
  expect(faultOf(checklist)?.text).toBe('请填写否决理由！')
})

test('a stored assessment is restored, and sent again with the ids that the server expects', () => {
  const earlier = checklistFor()
  minusScore(itemWith(earlier, '17.'))
  itemWith(earlier, '17.').questionList[0].problemDetail = '地面开裂'
  toggleSuit(itemWith(earlier, '12.'))
  Object.assign(bonusNamed(earlier, '信息化'), { selfScore: 1.5, denyReason: '电子标签' } satisfies Partial<BonusItem>)
  Object.assign(earlier, { denyValue: '1', denyReason: '委托无证单位' })
  const entries = recordOf(earlier, producer, recordHeader).detailList.map((entry, index) => ({ ...entry, pkId: `P${index}`, itemCode: Number(entry.itemCode) as unknown as string, selfScore: String(entry.selfScore ?? '') }))
  const withoutScore = entries.find(({ itemText }) => itemText.startsWith('9.'))!
  withoutScore.selfScore = ''
  entries.find(({ itemText }) => itemText.startsWith('6.'))!.selfScore = '0'
  entries.splice(entries.findIndex(({ itemText }) => itemText.startsWith('7.')), 1)

  const restored = checklistFor()
  restoreChecklist(restored, entries)
  expect(['17.', '9.', '6.', '7.'].map(number => itemWith(restored, number).scoreActual)).toEqual([2.5, 4, 0, 3])
  expect(itemWith(restored, '17.').questionList[0].problemDetail).toBe('地面开裂')
  expect(itemWith(restored, '12.').suitFlag).toBe('false')
  expect(restored).toMatchObject({ denyValue: '1', denyReason: '委托无证单位' })
  expect(totalsOf(restored).scoreSum).toBe(57)

  const idsSent = (dataStatus: string) => {
    const { detailList } = recordOf(restored, producer, { ...recordHeader, dataStatus })
    return ['2.', '7.', '信息化', '否决项'].map(text => !!detailList.find(({ itemText }) => itemText.startsWith(text))!.pkId)
  }
  expect(idsSent('0')).toEqual([true, false, true, true])
  expect(idsSent('1')).toEqual([false, false, true, false])
})

test('a deadline stored as a timestamp or in ISO format is read as a date; any other text is kept', () => {
  const time = new Date(2026, 4, 3, 10).getTime()
  for (const [stored, expected] of [[time, '2026-05-03'], [String(time), '2026-05-03'], ['2026-05-03', '2026-05-03'], ['2026-05-03T10:00:00', '2026-05-03'], ['2026-05-03 10:00:00', '2026-05-03 10:00:00'], [null, '']] as const)
    expect(formatDeadline(stored), String(stored)).toBe(expected)
})

import type { DepartmentChecklist, DepartmentClass, PublishedItem } from '../../src/records/departmentEstimate/checklist'
import { createChecklist, itemsIn } from '../../src/records/departmentEstimate/checklist'
import { faultOf, recordOf, restoreChecklist } from '../../src/records/departmentEstimate/record'
import { addProblem, batchScore, moveScore, resultOf } from '../../src/records/departmentEstimate/scoring'
import { expect, test } from '../app'

let number = 0

function classOf(label: string, ...items: Partial<PublishedItem>[]): DepartmentClass {
  const thirdList = items.map((item): PublishedItem => ({
    stypeId: `S${++number}`,
    typeCode: label,
    itemText: `${label}${item.num}`,
    num: 1,
    content: label,
    detail: label,
    point: '',
    method: '',
    score: null,
    addPoints: 'false',
    subPoints: 'false',
    ...item,
  }))
  return { label, secondList: [{ label, thirdList }] }
}

function published() {
  return [
    classOf('基础', { num: 1, score: '38' }, { num: 2, score: 2, content: '工作组织实施情况' }),
    classOf('抽查', { num: 3, score: 60 }),
    classOf('加分项', { num: 4, score: 3, addPoints: 'true' }),
    classOf('扣分项', { num: 5, score: 10, subPoints: 'true' }),
    classOf('否决项', { num: 6, score: 5 }),
    classOf('说明', { num: 7, score: 5 }),
  ]
}

const header = { dataStatus: '0', assessmentType: '1', areaCode: '660100', departmentName: '甲城市生态环境局', years: 2026, creatorId: 'U1', creatorName: '顾城' }
const photo = { filePath: '/1' }
const complete = { questionContent: '材料不全', measure: '补齐', time: '2026-12-31', img: [photo] }

test('points, bonuses, deduction and veto determine the total and the grade', () => {
  const cases: [DepartmentChecklist['denyValue'], lost: number, bonus: number, deduction: number, total: number, grade: string][] = [
    ['0', 0, 0, 0, 100, 'A'],
    ['0', 10, 0, 0, 90, 'A'],
    ['0', 13, 2.5, 0, 89.5, 'B'],
    ['0', 40, 0, 0, 60, 'B'],
    ['0', 38, 0.5, -3, 59.5, 'C'],
    ['1', 0, 3, 0, 103, 'C'],
  ]
  for (const [denyValue, lost, bonus, deduction, scoreSum, level] of cases) {
    const checklist = createChecklist(published())
    const [, , spotCheck, extra] = itemsIn(checklist.classes)
    for (let point = 0; point < lost; point++)
      moveScore(spotCheck, -1)
    extra.selfScore = bonus
    Object.assign(checklist, { denyValue, minusPoint: { value: deduction, content: '' } })
    expect(resultOf(checklist)).toEqual({ scoreSum, level })
  }
})

test('a score changes in steps between 0 and full, and an item has problems only below its full score', () => {
  const checklist = createChecklist(published())
  const [first, halfPointItem] = itemsIn(checklist.classes)
  moveScore(halfPointItem, 1)
  expect(halfPointItem.scoreActual).toBe(2)
  moveScore(halfPointItem, -1)
  expect(halfPointItem).toMatchObject({ scoreActual: 1.5, questionList: [{ itemId: halfPointItem.stypeId, itemSort: 1 }] })
  for (let step = 0; step < 4; step++)
    moveScore(halfPointItem, -1)
  expect(halfPointItem.scoreActual).toBe(0)
  moveScore(first, -1)
  addProblem(first)
  expect([first.scoreActual, first.questionList.length]).toEqual([37, 2])
  moveScore(first, 1)
  expect(first.questionList).toEqual([])
  batchScore(checklist)
  expect(halfPointItem).toMatchObject({ scoreActual: 2, questionList: [] })
})

test('the check finds the first incomplete problem, and reports its first missing part', () => {
  const checklist = createChecklist(published())
  const [first, , spotCheck] = itemsIn(checklist.classes)
  moveScore(spotCheck, -1)
  moveScore(first, -1)
  const problem = first.questionList[0]
  const faults: [change: Partial<typeof problem>, text: string][] = [
    [{ questionContent: '材料不全' }, '整改措施不能为空！'],
    [{ measure: '补齐' }, '请上传问题图片！'],
    [{ img: [photo], questionContent: ' ' }, '问题描述不能为空！'],
    [{ questionContent: '材料不全' }, '整改截止日期不能为空！'],
  ]
  for (const [change, text] of faults) {
    Object.assign(problem, change)
    expect(faultOf(checklist)).toEqual({ text, problem })
  }
  problem.time = '2026-12-31'
  expect(faultOf(checklist)?.problem).toBe(spotCheck.questionList[0])
})

test('a saved assessment is restored unchanged after items were added to the checklist', () => {
  const classes = published()
  const checklist = createChecklist(classes)
  const [first, , , bonus] = itemsIn(checklist.classes)
  moveScore(first, -1)
  Object.assign(first.questionList[0], complete)
  Object.assign(bonus, { selfScore: 1.5, denyReason: '视频监控' })
  Object.assign(checklist, { denyValue: '1', minusPoint: { value: -2, content: '通报' } })
  const record = recordOf(checklist, header)
  expect(record).toMatchObject({ gradeScore: 98.5, gradeResult: 'C', gradeTotalscore: 100 })
  expect(record.assessdetailList.map(({ selfScore, itemRemarks, addPoints, subtractPoints }) => [selfScore, itemRemarks, addPoints, subtractPoints])).toEqual([
    [37, '', '否', '否'],
    [2, '', '否', '否'],
    [60, '', '否', '否'],
    [1.5, '视频监控', '是', '否'],
    [-2, '通报', '否', '是'],
    ['1', '', '否', '否'],
  ])
  expect(record.assessdetailList[0].problemList).toEqual([{ itemSort: 1, problemDetail: '材料不全', rectifyDate: '2026-12-31', dataStatus: '0', measure: '补齐', img: [photo] }])

  const [added, addedBonus] = itemsIn([classOf('新增', { num: 8, score: 4 }, { num: 9, score: 1, addPoints: 'true' })])
  classes[0].secondList[0].thirdList.push(added, addedBonus)
  const reloaded = createChecklist(classes)
  restoreChecklist(reloaded, JSON.parse(JSON.stringify(record.assessdetailList)))
  expect(resultOf(reloaded)).toEqual({ scoreSum: 98.5, level: 'C' })
  expect(recordOf(reloaded, header).assessdetailList.filter(({ itemSort }) => Number(itemSort) < 8)).toEqual(record.assessdetailList)
  const item = itemsIn(reloaded.classes).find(({ num }) => num === 8)!
  expect(item).toMatchObject({ scoreActual: undefined, questionList: [] })
  moveScore(item, -1)
  expect(item.scoreActual).toBe(4)
})

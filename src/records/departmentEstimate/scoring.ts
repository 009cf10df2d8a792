import type { DepartmentChecklist, DepartmentItem, Problem } from './checklist'
import { syncProblems } from '../businessEstimate/problems'
import { is } from '../codes'
import { add } from '../quantities'
import { addInfoOf, fullScore, itemsOfKind } from './checklist'

export type DepartmentGrade = 'A' | 'B' | 'C'

/** One item, identified by its heading and number, is scored in half points. */
const stepOf = ({ content, num }: Pick<DepartmentItem, 'content' | 'num'>) => content === '工作组织实施情况' && Number(num) === 2 ? 0.5 : 1

export const isLowered = (item: DepartmentItem) => item.scoreActual !== undefined && item.scoreActual < fullScore(item)

const emptyProblem = (itemId: string, itemSort: number): Problem => ({ questionContent: '', time: '', measure: '', img: [], itemId, itemSort })

export const syncItemProblems = (item: DepartmentItem) => syncProblems(item, isLowered(item), () => emptyProblem(item.stypeId, 1))

export function addProblem({ questionList }: DepartmentItem) {
  questionList.push(emptyProblem(questionList[0].itemId, questionList.length + 1))
}

function setScore(item: DepartmentItem, score: number) {
  item.scoreActual = Math.min(Math.max(score, 0), fullScore(item))
  syncItemProblems(item)
}

/** An item that was added since the assessment was saved begins at its full score. */
export function moveScore(item: DepartmentItem, direction: 1 | -1) {
  setScore(item, item.scoreActual === undefined ? fullScore(item) : add(item.scoreActual, direction * stepOf(item)))
}

/** Full marks for everything. */
export function batchScore(checklist: DepartmentChecklist) {
  for (const item of itemsOfKind(checklist, 'base').filter(fullScore))
    setScore(item, fullScore(item))
}

export function resultOf(checklist: DepartmentChecklist) {
  const scoreSum = add(
    ...itemsOfKind(checklist, 'base').map(({ scoreActual }) => scoreActual),
    ...addInfoOf(checklist).map(({ selfScore }) => selfScore),
    checklist.minusPoint.value,
  )
  return { scoreSum, level: gradeOf(scoreSum, checklist.denyValue) }
}

function gradeOf(total: number, denyValue: DepartmentChecklist['denyValue']): DepartmentGrade {
  if (is(denyValue, 1) || total < 60)
    return 'C'
  return total < 90 ? 'B' : 'A'
}

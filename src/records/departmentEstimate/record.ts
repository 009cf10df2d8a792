import type { UploadedFile } from '../files'
import type { DepartmentChecklist, DepartmentItem, Problem } from './checklist'
import type { DepartmentGrade } from './scoring'
import { changeYearValue } from '../dates'
import { fullTotal, itemsIn, itemsOfKind } from './checklist'
import { isLowered, resultOf, syncItemProblems } from './scoring'

/** A problem as it is stored. */
interface SavedProblem {
  itemSort: number
  problemDetail: string
  rectifyDate: string
  /** "0" not rectified yet. */
  dataStatus: string
  measure: string
  img?: UploadedFile[] | null
}

/** One item of a stored assessment: the servers' `assessdetail`. */
interface AssessmentLine {
  selfScore?: number | string | null
  itemCode: string
  itemText: string
  standardScore: number | string | null
  itemDetail: string
  itemPoints: string
  itemMethod: string
  /** Why there is a bonus or a deduction. */
  itemRemarks?: string | null
  addPoints: '是' | '否'
  subtractPoints: '是' | '否'
  itemSort: number | string
  problemList?: SavedProblem[] | null
}

/** One assessment of a department: the servers' `tStandardizedWorkgradeItem`. */
export interface DepartmentAssessment {
  pkId?: string
  /** "0" a draft, "1" in force. */
  dataStatus: string
  /** "1" by the department itself, "2" by the one above. */
  assessmentType: string
  areaCode: string
  /** Area code of the assessor. */
  assessmentLevel?: string
  departmentName: string
  gradeScore: number
  gradeResult: DepartmentGrade
  gradeTotalscore: number
  years: number
  creatorId: string
  creatorName: string
  gradeDate?: string
  assessdetailList: AssessmentLine[]
}

export type AssessmentHeader = Omit<DepartmentAssessment, 'gradeScore' | 'gradeResult' | 'gradeTotalscore' | 'assessdetailList'>

/** What a save sends. */
export function recordOf(checklist: DepartmentChecklist, header: AssessmentHeader): DepartmentAssessment {
  const { scoreSum, level } = resultOf(checklist)
  return {
    ...header,
    gradeScore: scoreSum,
    gradeResult: level,
    gradeTotalscore: fullTotal(itemsIn(checklist.classes)),
    assessdetailList: itemsIn(checklist.classes).filter(({ kind }) => kind !== 'explanation').map(item => lineOf(item, checklist)),
  }
}

function lineOf(item: DepartmentItem, checklist: DepartmentChecklist): AssessmentLine {
  const { kind, score, questionList } = item
  const [selfScore, reason] = scoreAndReason(item, checklist)
  return {
    selfScore,
    itemCode: item.typeCode,
    itemText: item.itemText,
    standardScore: score,
    itemDetail: item.detail,
    itemPoints: item.point,
    itemMethod: item.method,
    itemRemarks: Number(selfScore) ? reason : '',
    addPoints: kind === 'bonus' ? '是' : '否',
    subtractPoints: kind === 'deduction' ? '是' : '否',
    itemSort: item.num,
    ...isLowered(item) && { problemList: questionList.map(savedProblem) },
  }
}

/** The points given for an item, and the reason. */
function scoreAndReason({ kind, scoreActual, selfScore, denyReason }: DepartmentItem, { minusPoint, denyValue }: DepartmentChecklist): [points?: number | string, reason?: string] {
  switch (kind) {
    case 'bonus': return [selfScore, denyReason]
    case 'deduction': return [minusPoint.value, minusPoint.content]
    case 'veto': return [denyValue, '']
    default: return [scoreActual, '']
  }
}

function savedProblem({ questionContent, time, measure, img }: Problem, index: number): SavedProblem {
  return { itemSort: index + 1, problemDetail: questionContent, rectifyDate: time, dataStatus: '0', measure, img }
}

/** The first incomplete problem, and what it lacks. */
export function faultOf(checklist: DepartmentChecklist): { text: string, problem: Problem } | undefined {
  const checks: [isMissing: (problem: Problem) => boolean, text: string][] = [
    [({ measure }) => !measure?.trim(), '整改措施不能为空！'],
    [({ img }) => !img.length, '请上传问题图片！'],
    [({ questionContent }) => !questionContent?.trim(), '问题描述不能为空！'],
    [({ time }) => !time, '整改截止日期不能为空！'],
  ]
  for (const problem of itemsOfKind(checklist, 'base').flatMap(({ questionList }) => questionList)) {
    const failedCheck = checks.find(([isMissing]) => isMissing(problem))
    if (failedCheck)
      return { text: failedCheck[1], problem }
  }
}

const numberOf = (points: unknown) => (points ?? '') === '' ? undefined : Number(points)

/** Puts a stored assessment back into its checklist. Items that the assessment doesn't have get no score, and such bonuses aren't offered. */
export function restoreChecklist(checklist: DepartmentChecklist, lines: AssessmentLine[]) {
  for (const item of itemsIn(checklist.classes)) {
    const line = lines.find(({ itemSort, itemText }) => String(itemSort) === String(item.num) && itemText === item.itemText)
    const points = numberOf(line?.selfScore)
    const reason = line?.itemRemarks ?? ''
    if (item.kind === 'base') {
      item.scoreActual = points
      item.questionList = (line?.problemList ?? []).map(({ problemDetail, rectifyDate, measure, img }, index) =>
        ({ questionContent: problemDetail ?? '', time: changeYearValue(rectifyDate), measure: measure ?? '', img: img ?? [], itemId: item.stypeId, itemSort: index + 1 }))
      syncItemProblems(item)
    }
    else if (item.kind === 'bonus') {
      Object.assign(item, { selfScore: line && (points ?? 0), denyReason: reason })
    }
    else if (item.kind === 'deduction' && line) {
      checklist.minusPoint = { value: points ?? 0, content: reason }
    }
    else if (item.kind === 'veto' && line) {
      checklist.denyValue = points === 1 ? '1' : '0'
    }
  }
}

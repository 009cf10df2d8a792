import type { UploadedFile } from '../files'
import type { Problem } from './checklist'
import { firstFailure } from '../checks'
import { is } from '../codes'
import { changeYearValue, today } from '../dates'

/** What the assessor reports about the rectification of a problem. */
export interface Rectification {
  /** "1" rectified, "0" not; empty until reported. */
  dataStatus?: string | null
  /** "1" more time was given, "0" not. */
  sfyq?: string | null
  /** How it was rectified, with proof. */
  zgsm?: string
  problemFileList?: UploadedFile[] | null
  finishDate?: string | null
  /** Time of the last report; empty before the first. */
  updateDate?: string | null
}

/** A problem with the report on its rectification: the servers' `standizedQuestion`. */
export interface FollowedProblem extends Problem, Rectification {
  pkId: string
  /** The item that lost points for it: its class, its legal source and its text. */
  zynr: string
  source: string
  jtsx: string
}

/** Why a report on a problem can't be saved yet. The deadline can be extended only once. */
export function faultOf(problem: Rectification & Pick<Problem, 'rectifyDate'>, wasExtended: boolean, newDeadline?: string | null) {
  const { dataStatus, sfyq, zgsm, problemFileList, finishDate, rectifyDate } = problem
  const [isRectified, isOpen] = [is(dataStatus, 1), is(dataStatus, 0)]
  const isExtending = isOpen && is(sfyq, 1) && !wasExtended
  return firstFailure([
    [!dataStatus, '请选择是否完成整改！'],
    [isOpen && !sfyq, '请选择是否延期！'],
    [isRectified && !zgsm?.trim(), '请填写完成整改说明！'],
    [isRectified && !problemFileList?.length, '请上传相关证明材料！'],
    [isRectified && !finishDate, '请选择完成整改时间！'],
    [isExtending && !newDeadline, '请选择延长整改时间！'],
    [isExtending && newDeadline! <= changeYearValue(rectifyDate), '未延长整改时限，请修改！'],
    [isRectified && changeYearValue(finishDate) > today(), '完成整改时间不能大于当前时间！'],
  ])
}

/** Problems of items that are back at their full score, kept in case these lose points again. */
const removedProblems = new WeakMap<object, unknown[]>()

/** An item below its full score has at least one problem, others have none. Problems removed by an accidental tap come back when the score is lowered again. */
export function syncProblems<T>(item: { questionList: T[] }, isLowered: boolean, createProblem: () => T) {
  const { questionList } = item
  if (isLowered && !questionList.length)
    item.questionList = removedProblems.get(item) as T[] ?? [createProblem()]
  if (!isLowered && questionList.length) {
    removedProblems.set(item, questionList)
    item.questionList = []
  }
}

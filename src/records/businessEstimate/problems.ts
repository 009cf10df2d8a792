import type { UploadedFile } from '../files'
import type { Question } from './checklist'
import { firstFailure } from '../checks'
import { is } from '../codes'
import { changeYearValue, today } from '../dates'

/** What its assessor tells of a problem until it is mended. */
export interface Rectification {
  /** "1" mended, "0" not; empty until somebody tells. */
  dataStatus?: string | null
  /** "1" more time was given, "0" not. */
  sfyq?: string | null
  /** How it was mended, with proof. */
  zgsm?: string
  problemFileList?: UploadedFile[] | null
  finishDate?: string | null
  /** When somebody told last. */
  updateDate?: string | null
}

export interface StandizedQuestion extends Question, Rectification {
  pkId: string
  /** The item that lost points for it: its class, its legal source and its words. */
  zynr: string
  source: string
  jtsx: string
}

/** Why what is told of a problem can't be saved yet. More time is given only once. */
export function faultOf(problem: Rectification & Pick<Question, 'rectifyDate'>, wasExtended: boolean, newDeadline?: string | null) {
  const { dataStatus, sfyq, zgsm, problemFileList, finishDate, rectifyDate } = problem
  const [isMended, isOpen] = [is(dataStatus, 1), is(dataStatus, 0)]
  const isExtending = isOpen && is(sfyq, 1) && !wasExtended
  return firstFailure([
    [!dataStatus, '请选择是否完成整改！'],
    [isOpen && !sfyq, '请选择是否延期！'],
    [isMended && !zgsm?.trim(), '请填写完成整改说明！'],
    [isMended && !problemFileList?.length, '请上传相关证明材料！'],
    [isMended && !finishDate, '请选择完成整改时间！'],
    [isExtending && !newDeadline, '请选择延长整改时间！'],
    [isExtending && newDeadline! <= changeYearValue(rectifyDate), '未延长整改时限，请修改！'],
    [isMended && changeYearValue(finishDate) > today(), '完成整改时间不能大于当前时间！'],
  ])
}

/** Problems of items that have their full score again, until one loses points once more. */
const setAside = new WeakMap<object, unknown[]>()

/** Lost points have a problem; an item at its full score has none. A slip of the finger costs nobody what he wrote. */
export function settleProblems<Problem>(item: { questionList: Problem[] }, isLowered: boolean, empty: () => Problem) {
  const { questionList } = item
  if (isLowered && !questionList.length)
    item.questionList = setAside.get(item) as Problem[] ?? [empty()]
  if (!isLowered && questionList.length) {
    setAside.set(item, questionList)
    item.questionList = []
  }
}

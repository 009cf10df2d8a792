import { firstFailure } from './checks'
import { changeYearValue } from './dates'

export interface Problem {
  /** A new one has none yet. */
  pkId?: string
  problemClass: string
  severity: string
  describeInfo: string
}

export interface Inspection {
  pkId?: string
  enterid: string
  dwmc: string
  examineTime: string
  examineName: string
  examinePeople: string
  remark: string
  jlList: Problem[]
  /** Number of problems by severity, the most severe first. */
  wtOne?: number
  wtTwo?: number
  wtThree?: number
  wtFour?: number
}

export const problemClasses = [
  { code: '1', value: '安全隐患问题' },
  { code: '2', value: '环境风险突出隐患' },
]

export const severities = [
  { code: '1', value: '一般' },
  { code: '2', value: '较重' },
  { code: '3', value: '严重' },
  { code: '4', value: '特别严重' },
]

export const newProblem = (): Problem => ({ problemClass: '', severity: '', describeInfo: '' })

/** A copy for the form, so that edits don't change the row in the list. */
export function formOf(row: Inspection | null): Inspection {
  const { jlList, examineTime, ...rest } = row ?? { jlList: [newProblem()], examineTime: '' }
  return {
    ...{ enterid: '', dwmc: '', examineName: '', examinePeople: '', remark: '' },
    ...rest,
    examineTime: changeYearValue(examineTime),
    jlList: (jlList ?? []).map(problem => ({ ...problem })),
  }
}

export function faultOf({ enterid, examineTime, examineName, examinePeople, jlList }: Inspection) {
  return firstFailure([
    [!enterid, '请选择企业'],
    [!examineTime, '请填写检查时间'],
    [!examineName, '请填写检查单位'],
    [!examinePeople, '请填写检查人'],
    [!jlList.length, '请添加检查问题'],
  ])
}

export function faultOfProblem({ describeInfo, problemClass, severity }: Problem) {
  return firstFailure([
    [!describeInfo, '请填写问题记录'],
    [!problemClass, '请选择问题类型'],
    [!severity, '请选择严重程度'],
  ])
}

/** What a save sends, including the stored problems that were removed. */
export function savePayload({ pkId, enterid, examineName, examinePeople, examineTime, remark, jlList }: Inspection, deleteJlList: Problem[]) {
  return { enterid, examineName, examinePeople, examineTime, isAdd: true, remark, jlList, deleteJlList, ...pkId && { pkId } }
}

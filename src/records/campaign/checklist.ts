import type { UploadedFile } from '../files'
import type { TableName } from './checklistTables'
import { firstFailure } from '../checks'
import { is, numbersToStrings } from '../codes'
import { changeYearValue } from '../dates'
import { choices, emptyTable } from './checklistTables'

export interface ChecklistItem {
  secondId: string
  classId: string
  /** The item's statement; stored answers are matched by it. */
  checkContents: string
  sort: string
  dataFrom: TableName
  /** "1" yes, "0" no, empty while unanswered; for multiple choice, the codes joined by ",". */
  checkResults?: string
  /** What secondary waste was identified as: a code of `identifications`. */
  checkResultsOther?: string
  /** Whether a deviation is a problem: "1" yes, "0" no. */
  problemFlag: string
  /** The problem, or why the deviation isn't one. */
  problem: string
  correctiveAction: string
  correctiveDate: string
  /** `true` once the item is done. */
  correctFlag: boolean | string
  fileList: UploadedFile[]
  /** Set once stored. */
  pkId?: string
  number?: string
}

export interface ChecklistGroup {
  firstId: string
  checkPoints: string
  secondList: ChecklistItem[]
}

interface Section {
  table: TableName
  title: string
  groups: ChecklistGroup[]
}

/** The checklist of one facility. */
export interface Checklist {
  sections: Section[]
  /** Whether there are other problems: "1" yes, "0" no. */
  questionFlag: string
  other: ChecklistItem
}

export const facilityTypeNames: Record<string, string> = { 1: '利用', 2: '处置', 3: '协同处理' }

const tablesOfDisposal: Record<string, TableName> = { 'D10': 't2', 'D1-1': 't31', 'D1-2': 't32', 'D9': 't41', 'D16': 't41' }

const titles: Partial<Record<TableName, string>> = { t1: '法律制度落实情况', t2: '焚烧情况核查', t31: '刚性填埋情况核查', t32: '柔性填埋情况核查', t5: '其他问题' }

export const titleOf = (table: TableName, facilityType: string) => titles[table] ?? `${facilityTypeNames[facilityType]}情况核查`

/** Every facility is checked for legal compliance ("t1"), and with the table for its type and first method. */
function tablesFor(facilityType: string, method = ''): TableName[] {
  const methodTable = { 1: 't4' as const, 2: tablesOfDisposal[method], 3: 't41' as const }[facilityType]
  return methodTable ? ['t1', methodTable] : ['t1']
}

export function checklistFor(facilityType: string, method?: string): Checklist {
  return {
    sections: tablesFor(facilityType, method).map(table => ({ table, title: titleOf(table, facilityType), groups: emptyTable(table) })),
    questionFlag: '',
    other: emptyTable('t5')[0].secondList[0],
  }
}

const itemsIn = (groups: ChecklistGroup[]) => groups.flatMap(({ secondList }) => secondList)

const itemsOf = ({ sections, other }: Checklist) => [...sections.flatMap(({ groups }) => itemsIn(groups)), other]

export const isDone = ({ correctFlag }: ChecklistItem) => correctFlag === true

/** The heading of the group to which a stored item belongs. */
export function checkPointsOf({ dataFrom, checkContents }: Pick<ChecklistItem, 'dataFrom' | 'checkContents'>) {
  return dataFrom === 't5' ? '' : emptyTable(dataFrom).find(({ secondList }) => secondList.some(item => item.checkContents === checkContents))?.checkPoints ?? ''
}

const answerFields = ['checkResults', 'checkResultsOther', 'problemFlag', 'problem', 'correctiveAction', 'correctiveDate', 'fileList'] as const

/** Whether the item has no answer that differs from the earlier ones. */
const hasNoNewAnswers = (item: ChecklistItem, earlier: ChecklistItem) => answerFields.every(field => !item[field]?.length || item[field] === earlier[field])

/** Whether the facility meets the item's requirement. */
export function conforms({ secondId, checkResults }: ChecklistItem) {
  const choice = choices[secondId]
  return is(checkResults, choice ? choice.options.map(({ code }) => code).filter(code => code !== choice.exclusive).join() : 1)
}

/** Whether the inspector has to judge if a deviation is a problem. For secondary waste, its identification decides that. */
export const needsJudgement = (item: ChecklistItem) => item.secondId !== 'csgf01' && (choices[item.secondId] ? !conforms(item) : is(item.checkResults, 0))

/** Why the item isn't done yet. */
export function faultOfItem(item: ChecklistItem) {
  const { dataFrom, checkResults, problemFlag, problem, correctiveAction, correctiveDate, fileList } = item
  const isProblem = is(problemFlag, 1) || dataFrom === 't5'
  return firstFailure([
    [checkResults === '', '请选择核查结果！'],
    [needsJudgement(item) && !problemFlag, '请选择是否为问题！'],
    [isProblem && !problem, '请输入存在问题！'],
    [isProblem && !correctiveAction, '请输入整改措施！'],
    [isProblem && !correctiveDate, '请选择整改时间！'],
    [!fileList.length, '请上传相关证明材料！'],
  ])
}

/**
 * Fills in earlier answers, but keeps what has been answered here since.
 * Another inspector's answers only prefill the user's own checklist, so their ids aren't taken over.
 */
export function mergeAnswers(checklist: Checklist, stored?: ChecklistItem[] | null, isOwn = true) {
  const entries = numbersToStrings(stored ?? []).map(entry => ({ ...entry, correctiveDate: changeYearValue(entry.correctiveDate) }))
  for (const item of itemsOf(checklist)) {
    const earlier = entries.find(({ dataFrom, checkContents }) => dataFrom === item.dataFrom && checkContents === item.checkContents)
    if (!earlier)
      continue
    if (isOwn && earlier.pkId)
      item.pkId = earlier.pkId
    if (hasNoNewAnswers(item, earlier)) {
      for (const field of answerFields.filter(field => earlier[field]?.length))
        Object.assign(item, { [field]: earlier[field] })
      // An incomplete item that the user left open stays open. Any other earlier result counts as done, even if the server doesn't return `correctFlag`.
      const wasLeftOpen = isOwn && is(earlier.correctFlag, 'false', 0)
      const isComplete = !faultOfItem(item)
      if (item.checkResults || isComplete)
        item.correctFlag = isComplete || !wasLeftOpen
    }
    if (item === checklist.other)
      checklist.questionFlag ||= item.problem || is(item.problemFlag, 1) ? '1' : '0'
  }
}

/** Takes over the ids from a save, so that the next one updates the same entries. */
export function applySavedIds(checklist: Checklist, saved: Pick<ChecklistItem, 'checkContents' | 'pkId'>[]) {
  for (const item of itemsOf(checklist))
    item.pkId = saved.find(({ checkContents }) => checkContents === item.checkContents)?.pkId ?? item.pkId
}

/** What a save sends. Texts about other problems are sent only if the user says that there are any. */
export function detailListOf(checklist: Checklist): ChecklistItem[] {
  const { other, questionFlag } = checklist
  const otherAnswers = is(questionFlag, 1) ? { problemFlag: '1' } : { problemFlag: '', problem: '', correctiveAction: '', correctiveDate: '' }
  return [...itemsOf(checklist).slice(0, -1), { ...other, ...otherAnswers }]
}

const incompleteMessages: Partial<Record<TableName, string>> = {
  t1: '请完善法律制度落实情况！',
  t4: '请完善利用情况！',
  t2: '请完善焚烧情况核查！',
  t31: '请完善刚性填埋核查！',
  t32: '请完善柔性填埋核查！',
  t41: '请完善协同处理核查！',
}

/** Why the checklist can't be submitted yet, with the first item concerned. */
export function faultOfChecklist({ sections, questionFlag, other }: Checklist): { text: string, item: ChecklistItem } | undefined {
  if (is(questionFlag, 1) && !(other.problem && other.correctiveAction && other.correctiveDate))
    return { text: '请完善其他问题！', item: other }
  for (const { table, groups } of sections) {
    const item = itemsIn(groups).find(item => !isDone(item))
    if (item)
      return { text: incompleteMessages[table]!, item }
  }
}

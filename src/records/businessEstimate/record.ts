import type { CheckClass, CheckItem, Checklist, EnterpriseKind, Problem } from './checklist'
import type { Grade } from './scoring'
import dayjs from 'dayjs'
import { is } from '../codes'
import { datePattern } from '../dates'
import { createChecklist, itemsIn } from './checklist'
import { gradeOf, summaryOf, syncItemProblems, totalsOf } from './scoring'

/** One item of a stored assessment: the servers' `standizedDetail`. */
export interface AssessmentEntry {
  pkId?: string
  selfScore?: number | string | null
  itemCode: string
  itemText: string
  standardScore: number | string | null
  itemDetail: string
  itemPoints: string
  itemMethod: string
  addPoints: string
  subtractPoints: string
  itemSort: number | string
  suitFlag?: string
  questionList?: Problem[] | null
  /** Why there is a bonus or a veto. */
  denyReason?: string | null
  denyFlag?: string | null
}

/** One assessment of an enterprise: the servers' `standizedRecord`. */
export interface AssessmentRecord {
  pkId?: string
  enterId: string
  /** "1" by the enterprise itself, "2" by an authority. */
  assessmentType: string
  /** Area code of the assessor. */
  assessmentLevel: string
  evaluationResult: Grade
  totalscore: number | string
  proscore: number | string
  bz: string
  years: number | string
  /** "0" a draft, "1" submitted, "2" return requested, "3" returned, "4" return refused; "5", shown as returned, is set only by the server. */
  dataStatus: string
  detailList: AssessmentEntry[]
}

/** An assessment as lists show it, with the kind of enterprise in that year. */
export interface AssessmentRow extends Omit<AssessmentRecord, 'detailList'>, EnterpriseKind {
  pkId: string
  createDate: string
  creatorId: string
  /** Empty where the enterprise assessed itself. */
  creatorName: string
  /** When it was submitted. */
  sendDate: string
  /** How often it was returned. */
  thcs: string | number
  /** The enterprise's name, and its area code in one of two fields. */
  name?: string
  homeAddress?: string
  qhdm?: string
}

const vetoText = '否决项'

const vetoIn = (entries: AssessmentEntry[]) => entries.filter(({ itemText }) => itemText === vetoText).at(-1)

function entryOf(item: CheckItem & { pkId?: string }, overrides: Partial<AssessmentEntry>): AssessmentEntry {
  return {
    ...item.pkId && { pkId: item.pkId },
    itemCode: item.stypeId,
    itemText: item.content,
    standardScore: item.score,
    itemDetail: item.detail,
    itemPoints: item.point,
    itemMethod: item.method,
    addPoints: item.addPoints,
    subtractPoints: item.subPoints,
    itemSort: item.num,
    ...overrides,
  }
}

/** In a submission, only bonuses have the ids of their stored entries; the server finds the others by item code. */
function detailListOf({ classes, addInfo, definedInfo, denyValue, denyReason, denyId }: Checklist, isSubmitted: boolean) {
  const idOf = (pkId?: string) => isSubmitted ? undefined : pkId
  return [
    ...itemsIn(classes).map(({ pkId, ...item }) => entryOf({ ...item, pkId: idOf(pkId) }, {
      selfScore: item.scoreActual,
      suitFlag: item.suitFlag,
      questionList: item.questionList.length ? item.questionList : null,
    })),
    ...addInfo.map(item => entryOf(item, { selfScore: item.selfScore, denyReason: item.denyReason })),
    ...itemsIn(definedInfo ? [definedInfo] : []).map(item => entryOf({ ...item, pkId: idOf(denyId) }, { selfScore: '0', standardScore: '0', denyReason, denyFlag: denyValue })),
  ]
}

/** What a save sends. A veto sets the total to 0, but not the points for the province's own items. */
export function recordOf(checklist: Checklist, kind: EnterpriseKind, header: Omit<AssessmentRecord, 'evaluationResult' | 'totalscore' | 'proscore' | 'detailList'>): AssessmentRecord {
  const { scoreSum, proSum } = totalsOf(checklist)
  const isVetoed = is(checklist.denyValue, 1)
  return {
    ...header,
    evaluationResult: isVetoed ? '不达标' : gradeOf(kind, scoreSum),
    totalscore: isVetoed ? '0' : scoreSum,
    proscore: proSum,
    detailList: detailListOf(checklist, is(header.dataStatus, 1)),
  }
}

export interface Fault {
  text: string
  /** The problem that is incomplete. */
  problem?: Problem
}

/** Why an assessment can't be saved. */
export function faultOf({ classes, denyValue, denyReason }: Checklist): Fault | undefined {
  if (is(denyValue, 1) && !denyReason.trim())
    return { text: '请填写否决理由！' }
  const problems = itemsIn(classes).flatMap(({ questionList }) => questionList)
  const checks: [isMissing: (problem: Problem) => boolean, text: string][] = [
    [({ problemDetail }) => !problemDetail?.trim(), '排查问题不能为空！'],
    [({ measure }) => !measure?.trim(), '整改措施不能为空！'],
    [({ rectifyDate }) => !rectifyDate, '整改时间不能为空！'],
    [({ img }) => !img?.length, '请上传问题图片！'],
  ]
  for (const [isMissing, text] of checks) {
    const problem = problems.find(isMissing)
    if (problem)
      return { text, problem }
  }
}

/** Formats a deadline from the server: milliseconds, or a date with or without "T" and a time. Anything else stays as it is. */
export function formatDeadline(date?: string | number | null) {
  const text = String(date ?? '')
  const time = /^\d{12,}$/.test(text) ? Number(text) : /^\d{4}-\d{1,2}-\d{1,2}(?:T.*)?$/.test(text) && text
  return time && dayjs(time).isValid() ? dayjs(time).format(datePattern) : text
}

const hasScore = (score: unknown) => (score ?? '') !== ''

const entryFor = (entries: AssessmentEntry[], { stypeId }: CheckItem) => entries.filter(({ itemCode }) => is(itemCode, stypeId)).at(-1)

/** Puts a stored assessment back into its checklist. Entries whose item isn't in the checklist are dropped. */
export function restoreChecklist(checklist: Checklist, entries: AssessmentEntry[]) {
  for (const item of itemsIn(checklist.classes)) {
    const entry = entryFor(entries, item)
    if (!entry)
      continue
    item.pkId = entry.pkId
    item.suitFlag = entry.suitFlag ?? item.suitFlag
    if (hasScore(entry.selfScore))
      item.scoreActual = Number(entry.selfScore)
    item.questionList = (entry.questionList ?? []).map(problem => ({ ...problem, img: problem.img ?? [], rectifyDate: formatDeadline(problem.rectifyDate) }))
    syncItemProblems(item)
  }
  restoreBonusesAndVeto(checklist, entries)
}

function restoreBonusesAndVeto(checklist: Checklist, entries: AssessmentEntry[]) {
  for (const bonus of checklist.addInfo) {
    const entry = entryFor(entries, bonus)
    if (entry)
      Object.assign(bonus, { pkId: entry.pkId, selfScore: Number(entry.selfScore ?? 0), denyReason: entry.denyReason ?? '' })
  }
  checklist.storedBonus = summaryOf(checklist).addSorce
  const veto = vetoIn(entries)
  if (veto)
    Object.assign(checklist, { denyId: veto.pkId, denyValue: is(veto.denyFlag, 1) ? '1' : '0', denyReason: veto.denyReason ?? '' })
}

/** A stored assessment for display. Unlike in the form, items that weren't scored have no score. */
export function readChecklist(published: CheckClass[], entries: AssessmentEntry[], kind?: EnterpriseKind): Checklist {
  const checklist = createChecklist(published, kind)
  for (const item of itemsIn(checklist.classes)) {
    const { selfScore, suitFlag = '', questionList } = entryFor(entries, item) ?? {}
    Object.assign(item, { suitFlag, scoreActual: hasScore(selfScore) ? Number(selfScore) : undefined, questionList: questionList ?? [] })
  }
  restoreBonusesAndVeto(checklist, entries)
  return checklist
}

/** The bonuses as they were stored, even if the checklist doesn't have them. */
export function storedBonuses(entries: AssessmentEntry[]) {
  return entries.filter(({ addPoints }) => addPoints === 'true').map(entry => ({
    stypeId: entry.itemCode,
    content: entry.itemText,
    detail: entry.itemDetail,
    method: entry.itemMethod,
    score: entry.standardScore,
    selfScore: Number(entry.selfScore ?? 0),
    denyReason: entry.denyReason ?? '',
  }))
}

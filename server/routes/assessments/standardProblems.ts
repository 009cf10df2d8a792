import type { Problem } from '../../../src/records/businessEstimate/checklist'
import type { FollowedProblem, Rectification } from '../../../src/records/businessEstimate/problems'
import type { Call, RouteGroup } from '../../api'
import type { Assessment } from './assessmentSeed'
import { itemsIn, roleOf } from '../../../src/records/businessEstimate/checklist'
import { faultOf } from '../../../src/records/businessEstimate/problems'
import { now } from '../../../src/records/dates'
import { completionStatus, daysLeft } from '../../../src/records/deadlines'
import { refuse } from '../../api'
import { fullNameOf } from '../../areas'
import { enterpriseOf } from '../../people'
import { matches, visibleRows } from '../../rows'
import { saveFile } from '../accounts/uploads'
import { assessments, isInForce } from './assessmentSeed'
import { assessors } from './assessors'
import { informationOf } from './basicInformation'
import { enterpriseStandard } from './enterpriseStandard'

/** The checklist class of each item, which names its legal source. */
function sourcesOf({ db }: Call, { enterid, years }: Assessment) {
  const kind = informationOf(db, enterid, years)
  const classes = kind ? enterpriseStandard(String(years), roleOf(kind), kind.homeAddress) : []
  return new Map(classes.flatMap(one => itemsIn([one]).map(({ stypeId }) => [stypeId, one])))
}

/** The problems of an assessment, each with the item that lost points for it. */
function problemsOf(call: Call, assessment: Assessment): FollowedProblem[] {
  if (!isInForce(assessment))
    return []
  const sources = sourcesOf(call, assessment)
  return assessment.detailList.flatMap(({ itemCode, itemText, questionList }) => (questionList ?? []).map(problem => ({
    ...problem as Problem & { pkId: string },
    zynr: sources.get(itemCode)?.label ?? '',
    source: sources.get(itemCode)?.source ?? '',
    jtsx: itemText,
  })))
}

function assessmentsWithProblems(call: Call) {
  return visibleRows(assessments(call.db), call)
    .map(assessment => ({ assessment, problems: problemsOf(call, assessment) }))
    .filter(({ problems }) => problems.length)
}

const withoutFilters = (call: Call): Call => ({ ...call, body: {} })

const problemsIn = (call: Call) => assessmentsWithProblems(withoutFilters(call)).find(({ assessment }) => assessment.pkId === call.body.assessId)?.problems ?? []

const isRectified = ({ dataStatus }: Rectification) => dataStatus === '1'

function isLate(problem: FollowedProblem) {
  return isRectified(problem) ? !!completionStatus(problem.rectifyDate, problem.finishDate)?.isLate : daysLeft(problem.rectifyDate) < 0
}

function assessorOf({ db }: Call, { creatorId }: Assessment) {
  return assessors(db).find(one => one.creatorId === creatorId)
}

function list(call: Call) {
  const { proStatus, sfcq, sfyq, type, startDate, endDate, checkerName } = call.body
  /** A filter of 0 matches everything, 1 only true, 2 only false. */
  const matchesFlag = (filter: unknown, value: boolean) => !Number(filter) || Number(filter) === (value ? 1 : 2)
  return assessmentsWithProblems(call)
    .filter(({ assessment, problems }) => matchesFlag(proStatus, !problems.every(isRectified))
      && matchesFlag(sfcq, problems.some(isLate))
      && matchesFlag(sfyq, problems.some(problem => problem.sfyq === '1'))
      && (!Number(type) || informationOf(call.db, assessment.enterid, assessment.years)?.qylx === String(type))
      && (!startDate || assessment.createDate >= startDate)
      && (!endDate || assessment.createDate.slice(0, 10) <= endDate)
      && matches({ checkerName: assessment.creatorName }, { checkerName }, 'checkerName'))
    .map(({ assessment: { pkId, enterid, createDate, creatorId }, problems }) => {
      const { name, area } = enterpriseOf(call.db, enterid)!
      return { pkId, dwmc: name, qhmc: fullNameOf(area), pcsj: createDate, creatorId, wtsl: problems.length, wcsl: problems.filter(isRectified).length }
    })
    .filter(row => !call.account.authority || matches(row, call.body, 'dwmc'))
    .sort((one, other) => other.pcsj.localeCompare(one.pcsj))
}

/** Only the assessor who found a problem can report it as rectified, or extend its deadline, which is possible once. */
function save(call: Call) {
  const assessment = assessmentsWithProblems(withoutFilters(call)).find(({ problems }) => problems.some(({ pkId }) => pkId === call.body.pkId))?.assessment ?? refuse('没有找到该问题')
  if (assessment.creatorId !== call.account.id)
    refuse('整改情况由评估人填报')
  const problem = assessment.detailList.flatMap(({ questionList }) => questionList ?? []).find(({ pkId }) => pkId === call.body.pkId) as Problem & Rectification
  if (isRectified(problem))
    refuse('该问题已完成整改')
  const { dataStatus, sfyq, zgsm, problemFileList, finishDate, rectifyDate } = call.body
  const wasExtended = problem.sfyq === '1'
  const fault = faultOf({ ...problem, dataStatus, sfyq, zgsm, problemFileList, finishDate }, wasExtended, rectifyDate)
  if (fault)
    refuse(fault)
  const isExtended = !wasExtended && dataStatus === '0' && sfyq === '1'
  Object.assign(problem, { dataStatus, zgsm, problemFileList, finishDate, sfyq: wasExtended ? '1' : sfyq, updateDate: now() }, isExtended && { rectifyDate })
}

/** A problem becomes a warning this many days before its deadline. */
const warningDays = 7

export function warnings(call: Call) {
  return assessmentsWithProblems(call).flatMap(({ assessment, problems }) => {
    const { name, area } = enterpriseOf(call.db, assessment.enterid)!
    const assessor = assessorOf(call, assessment)
    return problems.filter(problem => !isRectified(problem) && daysLeft(problem.rectifyDate) < warningDays).map(problem => ({
      pkId: problem.pkId,
      dwmc: name,
      xzqh: fullNameOf(area),
      pcsj: assessment.createDate,
      pgr: assessor?.checkerName ?? '',
      pgbm: assessor?.checkerUnit ?? '',
      lxdh: assessor?.checkerPhone ?? '',
      title: problem.zynr,
      source: problem.source,
      detail: problem.jtsx,
      problemDetail: problem.problemDetail,
      measure: problem.measure,
      rectifyDate: `${problem.rectifyDate} 00:00:00`,
    }))
  }).sort((one, other) => one.rectifyDate.localeCompare(other.rectifyDate))
}

/** What the assessments of one enterprise found in a year. */
function problemsOfYear(call: Call) {
  const { years, enterId } = call.body
  return assessmentsWithProblems(withoutFilters(call)).filter(({ assessment }) => assessment.enterid === enterId && String(assessment.years) === String(years)).flatMap(({ problems }) => problems)
}

/** In this response, photo paths start at the root of the server. */
function photosOf(call: Call) {
  const problem = assessmentsWithProblems(withoutFilters(call)).flatMap(({ problems }) => problems).find(({ pkId }) => pkId === call.params.id)
  return problem?.img.map(photo => ({ ...photo, filePath: `/${call.db.edition}/files${photo.filePath}` }))
}

/** The problems that assessments found, and their rectification. */
export const standardProblemRoutes: RouteGroup = (business) => {
  const standardized = '/tBasNationalStandardized'
  business.list(`${standardized}/pageStandizedProblemList`, list)
  business.post(`${standardized}/getProblemInfo`, problemsIn)
  business.post(`${standardized}/saveStandProblemFinish`, save)
  business.post(`${standardized}/uploadStandizedFilePro`, ({ db, body }) => saveFile(db, body.file))
  business.list(`${standardized}/getWarnProblemList`, warnings)
  business.list('/tStandardizedAssessmentProblem', problemsIn)
  business.post('/tStandardizedAssessmentProblem/list', problemsOfYear)
  business.post('/tStandardizedAssessmentProblem/getProblemImgList/:id', photosOf)
}

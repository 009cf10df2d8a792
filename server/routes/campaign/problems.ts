import type { CampaignFacility } from '../../../src/records/campaign/record'
import type { RectificationRecord } from '../../../src/records/campaign/rectification'
import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { StoredRecord } from './campaignRecords'
import type { Investigation } from './investigations'
import { levelsOf } from '../../../src/records/areas'
import { faultOfRectification } from '../../../src/records/campaign/rectification'
import { completionStatus, daysLeft } from '../../../src/records/deadlines'
import { refuse } from '../../api'
import { enterpriseOf } from '../../people'
import { matches } from '../../rows'
import { saveFile } from '../accounts/uploads'
import { assessors } from '../assessments/assessors'
import { visibleRecords } from './campaignRecords'
import { rounds } from './campaignRounds'
import { investigations } from './investigations'

/** A screening or a recheck that found problems. */
interface Check {
  pkId: string
  enterId: string
  /** The recheck, if it was one. */
  checkId?: string
  pcsj: string
  createId: string
  createName: string
  problems: RectificationRecord[]
}

/** Secondary waste is also a problem if it wasn't identified, or is hazardous but not managed as such. */
function isProblem({ secondId, problemFlag, checkResults, checkResultsOther = '', problem }: Investigation['detailList'][number]) {
  return problemFlag === '1' || (secondId === 'csgf01' && checkResults === '1' && ['0', '3'].includes(checkResultsOther) && !!problem)
}

function problemsOf(db: Database, facility: CampaignFacility, checkId?: string): RectificationRecord[] {
  return investigations(db)
    .filter(one => one.measureId === facility.pkId && one.recordId === checkId && one.dataStatus === '1')
    .flatMap(({ detailList, createId }) => detailList.filter(isProblem).map(item => ({ ...item, createId, facilityType: facility.facilityType, facilityName: facility.facilityName })))
}

function checksOf(db: Database, record: StoredRecord): Check[] {
  const { pkId, enterId, createDate: pcsj, createId, createUser: createName } = record
  const screening = { pkId, pcsj, createId, createName }
  const rechecks = rounds(db)
    .filter(({ baseinfoId }) => baseinfoId === pkId)
    .map(({ pkId, pcsj, fhId, checkerName }) => ({ pkId, checkId: pkId, pcsj, createId: fhId, createName: checkerName }))
  return [screening, ...rechecks].map((check: Omit<Check, 'enterId' | 'problems'>) => ({
    ...check,
    enterId,
    problems: record.technologyList.flatMap(facility => problemsOf(db, facility, check.checkId)),
  })).filter(({ problems }) => problems.length)
}

export const visibleChecks = (call: Call) => visibleRecords(call).flatMap(record => checksOf(call.db, record))

const isRectified = ({ problemStatus }: RectificationRecord) => problemStatus === '1'

function isLate(problem: RectificationRecord) {
  const { correctiveDate, proveDate } = problem
  return isRectified(problem) ? !!completionStatus(correctiveDate, proveDate)?.isLate : daysLeft(correctiveDate) < 0
}

function placeOf(db: Database, enterId: string) {
  const { name: dwmc, area } = enterpriseOf(db, enterId)!
  const [szsf, szcs, szqx] = levelsOf(area)
  return { dwmc, szsf, szcs, szqx }
}

function list(call: Call) {
  const { zt = 0, sfcq = 0, startDate, endDate, createName } = call.body
  return visibleChecks(call)
    .filter(({ problems, pcsj, ...check }) => {
      const [isOver, late] = [problems.every(isRectified), problems.some(isLate)]
      return [isOver ? 2 : 1, 0].includes(Number(zt)) && [late ? 1 : 2, 0].includes(Number(sfcq))
        && (!startDate || pcsj >= startDate) && (!endDate || pcsj <= endDate) && matches(check, { createName }, 'createName')
    })
    .map(({ pkId, enterId, checkId, pcsj, createId, problems }) => ({
      pkId,
      ...placeOf(call.db, enterId),
      type: checkId ? '2' : '1',
      pcsj,
      wtsl: problems.length,
      wcsl: problems.filter(isRectified).length,
      createId,
    }))
    .filter(row => matches(row, call.body, 'dwmc'))
    .sort((one, other) => other.pcsj.localeCompare(one.pcsj))
}

/** A problem becomes a warning this many days before its deadline. */
const warningDays = 7

function warnings(call: Call) {
  return visibleChecks(call).flatMap(({ pkId, enterId, checkId, pcsj, createId, problems }) => {
    const checker = assessors(call.db).find(({ creatorId }) => creatorId === createId)
    return problems
      .filter(problem => !isRectified(problem) && daysLeft(problem.correctiveDate) < warningDays)
      .map(({ dataFrom, checkContents, problem, correctiveAction, correctiveDate }) => ({
        ...{ pkId, checkId, createId, createDate: `${pcsj} 00:00:00`, ...placeOf(call.db, enterId) },
        ...{ pgr: checker?.checkerName, zhry: checker?.creatorName, pgbm: checker?.checkerUnit, phone: checker?.checkerPhone },
        ...{ dataFrom, checkContents, problem, correctiveAction, correctiveDate },
      }))
  }).filter(row => matches(row, call.body, 'dwmc')).sort((one, other) => one.correctiveDate.localeCompare(other.correctiveDate))
}

function save(call: Call) {
  const { db, account, body } = call
  const problem = visibleChecks({ ...call, body: {} }).flatMap(({ problems }) => problems).find(({ pkId }) => pkId === body.pkId) ?? refuse('没有找到该问题')
  if (problem.createId !== account.id)
    refuse('整改情况由发现问题的人员填报')
  const { problemStatus, prove, problemFileList, proveDate } = body as RectificationRecord
  const changes = { problemStatus, prove, problemFileList, proveDate }
  const fault = faultOfRectification({ ...problem, ...changes })
  if (fault)
    refuse(fault)
  Object.assign(investigations(db).flatMap(({ detailList }) => detailList).find(({ pkId }) => pkId === problem.pkId)!, changes)
}

/** The problems that the campaign found, and their rectification. */
export const problemRoutes: RouteGroup = (business) => {
  business.list('/tuseDisposalInfo/pageDisposalProblemList', list)
  business.post('/tuseDisposalInfo/getDisposalProblemInfo', call => visibleChecks(call).find(({ pkId }) => pkId === call.body.id)?.problems ?? [])
  business.post('/tuseDisposalInfo/saveTUsedisposalInvestigationDetail', save)
  business.post('/tuseDisposalInfo/uploadDisposalProblemFile', ({ db, body }) => saveFile(db, body.file))
  business.list('/tuseDisposalInfo/pageWarningList', warnings)
  business.post('/tuseDisposalInfo/getWarningCount', call => warnings(call).length)
}

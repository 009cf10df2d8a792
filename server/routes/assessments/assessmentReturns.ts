import type { ReturnInfo } from '../../../src/records/businessEstimate/returns'
import type { Call, RouteGroup } from '../../api'
import type { Assessment } from './assessmentSeed'
import { levelsOf } from '../../../src/records/areas'
import { returnDeadline } from '../../../src/records/businessEstimate/returns'
import { now } from '../../../src/records/dates'
import { refuse } from '../../api'
import { table } from '../../db'
import { accounts, enterpriseOf } from '../../people'
import { assessmentNamed, assessmentRow } from './assessments'
import { assessments } from './assessmentSeed'
import { areaOfAccount, assessors } from './assessors'
import { warnings } from './standardProblems'

const reasons = ['危险废物贮存情况核实后需要重新评分', '漏记了一项应急演练记录', '企业补充了管理台账']

/** The requests to return a submitted assessment to its assessor. */
const returns = table((db): ReturnInfo[] => assessments(db)
  .filter(({ dataStatus }) => ['2', '3', '4'].includes(dataStatus))
  .map(({ pkId, sendDate, dataStatus }, index) => ({
    assessmentId: pkId,
    returnReason: reasons[index % reasons.length],
    returnDate: sendDate,
    ...dataStatus !== '2' && {
      auditResult: dataStatus === '3' ? '同意' : '不同意',
      auditReason: dataStatus === '3' ? '' : '评估依据充分，无需重新评估',
      auditName: '苏岚',
      auditDate: sendDate,
      auditClass: '青岚省生态环境厅',
    },
  })))

/** The area one level above. */
const parentArea = (area: string) => ['000000', ...levelsOf(area).filter(Boolean)].at(-2)

function applyTypeOf(call: Call, { assessmentLevel, creatorId }: Assessment) {
  if (creatorId === call.account.id)
    return 'self'
  return parentArea(assessmentLevel) === areaOfAccount(call) ? 'down' : undefined
}

/** The user's own return requests, and those from the level directly below. */
function list(call: Call) {
  const { db, account } = call
  if (!account.authority)
    return []
  return returns(db).flatMap((returnInfo) => {
    const assessment = assessments(db).find(({ pkId }) => pkId === returnInfo.assessmentId)
    const applyType = assessment && ['2', '3', '4'].includes(assessment.dataStatus) && applyTypeOf(call, assessment)
    if (!applyType)
      return []
    const creator = accounts(db).find(({ id }) => id === assessment.creatorId)!
    const assessor = assessors(db).find(({ creatorId }) => creatorId === creator.id)
    return {
      ...assessmentRow(call, assessment),
      people: creator.name,
      pgbm: assessor?.checkerUnit ?? enterpriseOf(db, creator.enterprise)!.name,
      phone: assessor?.checkerPhone ?? '',
      applyType,
      returnInfo,
    }
  }).sort((one, other) => other.returnInfo.returnDate!.localeCompare(one.returnInfo.returnDate!))
}

function requestReturn(call: Call) {
  const { assessmentId, returnReason = '' } = call.body
  const assessment = assessmentNamed(call, assessmentId)
  if (!returnDeadline(assessment, call.account))
    refuse('该评估信息不能退回')
  assessment.dataStatus = '2'
  returns(call.db).push({ assessmentId, returnReason, returnDate: now() })
}

function decide(call: Call) {
  const { db, account, body } = call
  const assessment = assessmentNamed(call, body.pkId)
  const returnInfo = returns(db).find(({ assessmentId }) => assessmentId === body.pkId)
  if (!returnInfo || assessment.dataStatus !== '2' || applyTypeOf(call, assessment) !== 'down')
    refuse('该退回申请已审批')
  const isGranted = body.dataStatus === '3'
  if (!isGranted && !body.returnInfo?.auditReason)
    refuse('请输入不同意退回理由')
  Object.assign(assessment, { dataStatus: isGranted ? '3' : '4' }, isGranted && { thcs: String(Number(assessment.thcs) + 1) })
  Object.assign(returnInfo, {
    auditResult: isGranted ? '同意' : '不同意',
    auditReason: isGranted ? '' : body.returnInfo.auditReason,
    auditName: account.name,
    auditDate: now(),
    auditClass: enterpriseOf(db, account.enterprise)!.name,
  })
  return { returnInfo }
}

/** The numbers of return requests to decide, and of problems close to their deadline. */
function reminders(call: Call) {
  return { thsl: list(call).filter(({ dataStatus, applyType }) => dataStatus === '2' && applyType === 'down').length, yjsl: warnings(call).length }
}

/** Assessors can request the return of a submitted assessment; the authority above them decides. */
export const assessmentReturnRoutes: RouteGroup = (business) => {
  business.post('/tBasNationalStandardized/saveReturnInfo', requestReturn)
  business.list('/tStandardizedAssessmentEnterpriseController/assess', list)
  business.post('/tStandardizedAssessmentEnterpriseController/updateAccess', decide)
  business.post('/tBasNationalStandardized/getStandizedDepartWarnNum', reminders)
  business.post('/tBasNationalStandardized/getStandizedWarnNum', (call) => {
    const { thsl, yjsl } = reminders(call)
    return thsl + yjsl
  })
}

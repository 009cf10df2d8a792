import type { Call, RouteGroup } from '../../api'
import type { Assessment } from './assessmentSeed'
import { now } from '../../../src/records/dates'
import { refuse } from '../../api'
import { fullNameOf, isWithin, subareasOf } from '../../areas'
import { newId } from '../../db'
import { enterpriseOf } from '../../people'
import { visibleRows } from '../../rows'
import { assessments, mergeEntries } from './assessmentSeed'
import { areaOfAccount } from './assessors'
import { informationOf } from './basicInformation'
import { departmentStandard } from './departmentStandard'
import { enterpriseStandard } from './enterpriseStandard'

const visibleAssessments = (call: Call) => visibleRows(assessments(call.db), call)

/** How many enterprises were assessed in a year, for each area one level below the user's own; a county gets only its own count. */
function counts(call: Call) {
  const ownArea = areaOfAccount(call)
  const submitted = visibleAssessments(call).filter(({ years, dataStatus }) => years === String(call.body.year) && dataStatus !== '0')
  const enterprises = [...new Set(submitted.map(({ enterid }) => enterid))]
  const assesList = subareasOf(ownArea).map(({ value: area, label }) => ({
    sfdm: area,
    sfmc: label,
    sjmc: fullNameOf(ownArea) || '全国',
    qysl: enterprises.filter(id => isWithin(enterpriseOf(call.db, id)!.area, area)).length,
  }))
  return { total: enterprises.length, assesList }
}

/** An assessment as a list row: without its entries, but with data of the enterprise. */
export function assessmentRow({ db }: Call, { detailList, ...row }: Assessment) {
  const { name, area } = enterpriseOf(db, row.enterid)!
  const { qylx, utilizeHave, disposalHave } = informationOf(db, row.enterid, row.years) ?? {}
  return { ...row, name, qhdm: area, qylx, utilizeHave, disposalHave }
}

export function assessmentNamed(call: Call, pkId: unknown) {
  return visibleAssessments({ ...call, body: {} }).find(row => row.pkId === pkId) ?? refuse('没有找到评估信息')
}

function ownAssessment(call: Call, pkId: unknown) {
  const assessment = assessmentNamed(call, pkId)
  if (assessment.creatorId !== call.account.id)
    refuse('只有评估人可以修改评估信息')
  return assessment
}

function write(row: Assessment, { evaluationResult, totalscore, proscore, bz, years, dataStatus, assessmentLevel, detailList }: Record<string, any>) {
  if (!detailList?.length)
    refuse('评估内容不能为空')
  const isSubmitted = dataStatus === '1'
  Object.assign(row, { evaluationResult, totalscore, proscore, bz, years: String(years), assessmentLevel, dataStatus: isSubmitted ? '1' : '0', detailList: mergeEntries(detailList, row.detailList) }, isSubmitted && { sendDate: now() })
}

function save(call: Call) {
  const { db, account, body } = call
  const isOwn = account.enterprise === body.enterId
  if (!isOwn && !(account.authority && isWithin(enterpriseOf(db, body.enterId)?.area ?? '-', areaOfAccount(call))))
    refuse('没有找到该企业')
  if (!informationOf(db, body.enterId, body.years))
    refuse('请提交完企业基本信息后再进行规范化评估！')
  const added = {
    pkId: newId(),
    enterid: body.enterId,
    enterId: body.enterId,
    assessmentType: isOwn ? '1' : '2',
    creatorId: account.id,
    creatorName: isOwn ? '' : account.name,
    createDate: now(),
    sendDate: '',
    thcs: '0',
  } as Assessment
  write(added, body)
  assessments(db).unshift(added)
}

/** Only drafts and returned assessments can be changed. */
function update(call: Call) {
  const row = ownAssessment(call, call.body.pkId)
  if (!['0', '3'].includes(row.dataStatus))
    refuse('该评估信息已提交，不能修改')
  write(row, call.body)
}

/** If the assessment is already gone, this succeeds, so that a retry doesn't fail. */
function remove(call: Call) {
  const rows = assessments(call.db)
  if (!rows.some(({ pkId }) => pkId === call.body.assessId))
    return
  const row = ownAssessment(call, call.body.assessId)
  if (row.dataStatus !== '0')
    refuse('只能删除暂存的评估信息')
  rows.splice(rows.indexOf(row), 1)
}

export const assessmentRoutes: RouteGroup = (business) => {
  const standardized = '/tBasNationalStandardized'
  business.post(`${standardized}/getAssessCount`, counts)
  business.post(`${standardized}/getClassfication`, ({ body: { year, roleId, areaCode } }) => {
    const standard = String(roleId).startsWith('ADMIN_ROLE') ? departmentStandard : enterpriseStandard
    return { result: standard(String(year), roleId, String(areaCode ?? '')) }
  })
  business.list(`${standardized}/pageStandizedRecord`, call => visibleAssessments(call)
    .filter(({ enterid }) => enterid === call.body.enterId)
    .sort((one, other) => other.createDate.localeCompare(one.createDate))
    .map(row => assessmentRow(call, row)))
  business.post(`${standardized}/getStandizedRecordList`, call => [assessmentRow(call, assessmentNamed(call, call.body.pkId))])
  business.post(`${standardized}/getStandizedResult`, call => assessmentNamed(call, call.body.id).detailList)
  business.post(`${standardized}/saveSelfEnterStandized`, save)
  business.post(`${standardized}/updateSelfEnterStandized`, update)
  business.post(`${standardized}/removeStandizedRecord`, remove)
  business.post(`${standardized}/getStandizedEnterInfo`, ({ db, body }) => informationOf(db, body.enterId, body.years))
}

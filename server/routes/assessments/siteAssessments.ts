import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { Answers, Assessment, Checker, SelfAssessment } from './siteAssessmentSeed'
import { now } from '../../../src/records/dates'
import { itemsOf } from '../../../src/records/siteAssessment'
import { refuse } from '../../api'
import { isWithin } from '../../areas'
import { newId } from '../../db'
import { matches, requireFields, visibleRows } from '../../rows'
import { assessments, selfAssessments, subjectOf } from './siteAssessmentSeed'
import { standardOf } from './siteStandard'

const selfRow = (db: Database, { answers, ...row }: SelfAssessment) => ({ ...subjectOf(db, row), ...row })

/** The standard with the answers so far. For an authority, the enterprise's choice of applicable items is the default. */
function itemsWith(type: string, selfAnswers: Answers, superiorAnswers: Answers = {}) {
  const pages = standardOf(type)
  for (const item of itemsOf(pages)) {
    const [self, superior] = [selfAnswers[item.code], superiorAnswers[item.code]]
    Object.assign(item, { isapply: superior?.isapply || self?.isapply || '', selfScore: self?.score ?? '', superiorScore: superior?.score ?? '' })
  }
  return pages
}

/** The answers in a save request, by item code. Scores above an item's full mark are refused. */
function answersIn(type: string, list: Record<string, string>[], scoreField: string): Answers {
  const marks = new Map(itemsOf(standardOf(type)).map(({ code, standardScore }) => [code, Number(standardScore)]))
  return Object.fromEntries((list ?? []).map((row) => {
    const score = String(row[scoreField] ?? '')
    if (!marks.has(row.itemCode) || !(Number(score) <= marks.get(row.itemCode)!))
      refuse('评分不正确')
    return [row.itemCode, { isapply: row.isapply ?? '', score }]
  }))
}

function matchesFilters(row: Record<string, any>, { body }: Call) {
  return matches(row, body, 'unitName', 'organizationCode', 'assessmentType')
    && [body.provinceCode, body.cityCode, body.countyCode].every(area => isWithin(row.countyCode, area ?? ''))
}

/** An enterprise can open its self-assessment without an id; it is created on first access. */
function ownSelfAssessment({ db, account }: Call, id: unknown, type: unknown) {
  const ownAssessments = selfAssessments(db).filter(({ enterid }) => enterid === account.enterprise)
  const assessmentType = type === '2' ? '2' : '1'
  if (account.authority || (id && !ownAssessments.some(({ pkId }) => pkId === id)))
    refuse('没有找到自评信息')
  const found = ownAssessments.find(row => id ? row.pkId === id : row.assessmentType === assessmentType)
  if (found)
    return found
  const added = { pkId: newId(), enterid: account.enterprise, assessmentType, totalscore: '', createDate: '', answers: {} }
  selfAssessments(db).push(added)
  return added
}

function saveSelfAssessment(call: Call) {
  const { pkId, assessmentType, selfDetailList, totalscore } = call.body
  const assessment = ownSelfAssessment(call, pkId, assessmentType)
  Object.assign(assessment.answers, answersIn(assessment.assessmentType, selfDetailList, 'selfScore'))
  if (totalscore !== '')
    Object.assign(assessment, { totalscore: String(totalscore), createDate: now() })
}

/** Each level of authorities has its own assessments; enterprises see those of all levels. */
const isOfLevel = ({ assessmentLevel }: Assessment, { account }: Call) => !account.authority || assessmentLevel === account.userLevel

const visibleAssessments = (call: Call) => visibleRows(assessments(call.db), call)

function assessmentNamed(call: Call, id: unknown) {
  return visibleAssessments(call).find(row => row.pkId === id && isOfLevel(row, call)) ?? refuse('没有找到考核信息')
}

const listRow = ({ answers, checkerList, ...row }: Assessment) => row

const editableFields = [
  'sitePerson',
  'siteDuty',
  'sitePhone',
  'selfTotalscore',
  'evaluationResult',
  'leader',
  'checkTimeBegin',
  'checkTimeEnd',
  'assessmentDate',
  'assessmentPerson',
  'assessmentOrg',
  'assessmentPhone',
  'rectifyDate',
  'rectifyLeader',
  'rectifyPhone',
  'remarks',
]

function saveAssessment(call: Call) {
  const { db, account, body } = call
  if (!account.authority)
    refuse('只有管理部门可以考核')
  const self = visibleRows(selfAssessments(db), call).find(({ pkId }) => pkId === body.selfId) ?? refuse('请选择企业')
  requireFields(body, { sitePerson: '请输入现场负责人', sitePhone: '请输入联系电话' })
  const assessment = body.pkId ? assessmentNamed(call, body.pkId) : newAssessment(call)
  if (assessment.selfId !== self.pkId)
    Object.assign(assessment, subjectOf(db, self), { selfId: self.pkId, answers: {}, totalscore: '', notApplicable: '', evaluationResult: '' })
  Object.assign(assessment, Object.fromEntries(editableFields.filter(field => field in body).map(field => [field, body[field]])))
  saveCheckers(assessment, body.checkerList)
  return { pkId: assessment.pkId, detailedList: assessment.detailedList }
}

function newAssessment({ db, account }: Call): Assessment {
  const added = { pkId: newId(), enterid: '', selfId: '', assessmentType: '', assessmentLevel: account.userLevel!, totalscore: '', evaluationResult: '', checkerList: [], version: '145', answers: {} }
  assessments(db).unshift(added)
  return added
}

/** Checkers that are missing from the request stay; removing one is a separate request. */
function saveCheckers({ checkerList }: Assessment, checkers: Partial<Checker>[] = []) {
  for (const checker of checkers) {
    const existing = checkerList.find(({ pkId }) => pkId === checker.pkId)
    if (existing)
      Object.assign(existing, checker)
    else if (!checker.pkId)
      checkerList.push({ ...checker as Checker, pkId: newId() })
  }
}

function saveItems(call: Call) {
  const { pkId, superiorDetailList, totalscore, notApplicable, evaluationResult } = call.body
  const assessment = assessmentNamed(call, pkId)
  Object.assign(assessment.answers, answersIn(assessment.assessmentType, superiorDetailList, 'superiorScore'))
  assessment.notApplicable = String(notApplicable)
  if (totalscore !== '')
    Object.assign(assessment, { totalscore: String(totalscore), evaluationResult })
}

function deleteChecker(call: Call) {
  const { checkerList } = visibleAssessments(call).find(row => isOfLevel(row, call) && row.checkerList.some(({ pkId }) => pkId === call.params.id)) ?? refuse('没有找到检查人员')
  checkerList.splice(checkerList.findIndex(({ pkId }) => pkId === call.params.id), 1)
}

/** Assessments for the screens in `standardizedmanagement`, independent of those in `specification`. */
export const siteAssessmentRoutes: RouteGroup = (business) => {
  const self = '/tBasStandardizedAssessmentSelf'
  business.list(self, call => visibleRows(selfAssessments(call.db), call).map(row => selfRow(call.db, row)).filter(row => matchesFilters(row, call)))
  business.list(`${self}/screen`, call => visibleRows(selfAssessments(call.db), call)
    .filter(({ totalscore }) => totalscore)
    .map(row => selfRow(call.db, row))
    .filter(row => matchesFilters(row, call)))
  business.post(`${self}/getSelfItem`, (call) => {
    const { assessmentType, answers } = ownSelfAssessment(call, call.body.selfId, call.body.type)
    return itemsWith(assessmentType, answers)
  })
  business.post(`${self}/saveSelfInfo`, saveSelfAssessment)

  const superior = '/tBasStandardizedAssessmentSuperior'
  business.list(superior, call => visibleAssessments(call)
    .filter(row => isOfLevel(row, call) && (!call.body.superiorId || row.pkId === call.body.superiorId) && matchesFilters(row, call))
    .map(listRow))
  business.post(`${superior}/save`, saveAssessment)
  business.post(`${superior}/scoreList`, call => visibleAssessments(call)
    .filter(row => row.enterid === call.body.enterId && row.assessmentType === call.body.assessmentType)
    .map(({ answers, ...row }) => row))
  business.post(`${superior}/getSuperiorItem`, (call) => {
    const { selfId, assessmentType, answers } = visibleAssessments(call).find(({ pkId }) => pkId === call.body.superiorId) ?? refuse('没有找到考核信息')
    return itemsWith(assessmentType, selfAssessments(call.db).find(({ pkId }) => pkId === selfId)!.answers, answers)
  })
  business.post(`${superior}/saveSuperiorItem`, saveItems)
  business.post(`${superior}/getChecker`, call => assessmentNamed(call, call.body.superiorId).checkerList)
  business.delete(`${superior}/deleteChecker/:id`, deleteChecker)
  business.get(`${superior}/:id`, call => listRow(assessmentNamed(call, call.params.id)))
}

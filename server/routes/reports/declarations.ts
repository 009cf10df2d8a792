import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { Report, Step } from './reports'
import { levelsOf } from '../../../src/records/areas'
import { isAuditedBy, officeOf, statusAfter } from '../../../src/records/reportAudits'
import { refuse } from '../../api'
import { table } from '../../db'
import { enterpriseOf } from '../../people'
import { matches, requireFields, visibleRows } from '../../rows'
import { enterpriseRegister } from '../accounts/enterpriseRegister'
import { createHistory, filingTime, isWaitingFor, matchingReports, reportNamed } from './reports'
import { wasteYears } from './wasteYears'

/** A producer's declaration of its waste for a year, a quarter or a month. */
export interface Declaration extends Report {
  compName: string
  organizationCode: string
  provinceCode: string
  cityCode: string
  countyCode: string
  industryType: string
  year: string
  /** "1" a year, "2" a month, "3" a quarter; the subtype is the number of the month or quarter. */
  declarationType: string
  declarationSubtype: string
  declarationStatus: string
  declarationDate: string
  zeroApply: string
  zeroContent: string
  sendstatus: string
  areportMan: string
  areportManTel: string
}

/** Statuses of yearly declarations by enterprise. Morvek has further ones, as declarations can be changed there after filing. */
const states: Record<string, string> = { E4003: '3', E4004: '4', E1001: '1', E1002: '3', E1003: '1', E1004: '2', E1005: '0', E1007: '4', E1008: '5', E1009: '1', E1010: '7', E4001: '1', E4002: '2' }
const statesInMorvek: Record<string, string> = { E1001: '9', E1002: '10', E1003: '8', E1004: '9', E1005: '0', E1007: '11', E1008: '3', E1009: '7' }

/** By category, what an enterprise declares besides the whole year: 12 months or 4 quarters. */
const partsOf: Record<string, [type: string, parts: number]> = { 0: ['2', 12], 1: ['3', 4] }

function declaration(db: Database, { qybh: enterid, tyshxydm, hyfl1 }: ReturnType<typeof enterpriseRegister>[number], year: number, index: number, [declarationType, part]: [string, number] = ['1', 0]): Declaration {
  const { name, area, contact, phone } = enterpriseOf(db, enterid)!
  const [provinceCode, cityCode, countyCode] = levelsOf(area)
  const statuses = db.edition === 'morvek' ? statesInMorvek : year === db.seededAt.year() - 1 ? states : {}
  const declarationStatus = declarationType === '1' ? statuses[enterid] ?? '6' : '1'
  const filed = declarationStatus === '0' ? '' : filingTime(db, year, index)
  const isZero = !wasteYears(db, enterid).length
  return {
    pkId: `SB${year}${enterid}${part ? `T${declarationType}${part}` : ''}`,
    enterid,
    filed,
    compName: name,
    organizationCode: tyshxydm,
    provinceCode,
    cityCode,
    countyCode,
    industryType: hyfl1,
    year: String(year),
    declarationType,
    declarationSubtype: part ? String(part) : '',
    declarationStatus,
    declarationDate: filed,
    zeroApply: isZero ? '1' : '0',
    zeroContent: isZero ? '本期停产，没有产生危险废物' : '',
    sendstatus: declarationStatus === '6' ? '1' : '0',
    areportMan: contact,
    areportManTel: phone,
  }
}

const yearsOf = ({ seededAt }: Database) => [...new Set([seededAt.year() - 1, 2023, 2022])]

function filedBy(kind: 'sfwfcsy' | 'sfyfcsy') {
  return table(db => enterpriseRegister(db).filter(row => (row as Record<string, unknown>)[kind] === '1').flatMap((enterprise, index) =>
    yearsOf(db).flatMap((year) => {
      const [type, count] = partsOf[enterpriseOf(db, enterprise.qybh)!.category ?? ''] ?? []
      const parts = kind === 'sfwfcsy' && type ? Array.from({ length: count! }, (_, part) => declaration(db, enterprise, year, index, [type, part + 1])) : []
      return [declaration(db, enterprise, year, index), ...parts]
    })))
}

export const declarations = filedBy('sfwfcsy')
export const medicalDeclarations = filedBy('sfyfcsy')

/** The statuses between the filing and the present status. */
const earlierStatuses: Record<string, number[]> = { 4: [2], 5: [2], 6: [2, 4], 7: [2, 4], 10: [9], 11: [9] }
const auditStep = (status: number): Step => ({ status, office: status > 8 ? 'county' : (['county', 'city', 'province'] as const)[Math.floor(status / 2) - 1] })

function auditsOf(_: Database, { declarationStatus }: Declaration): Step[] {
  const status = Number(declarationStatus)
  return [...earlierStatuses[status] ?? [], status].filter(status => ![0, 1, 8].includes(status)).map(status => status === 9 ? { status } : auditStep(status))
}

function stepsOf(db: Database, report: Declaration): Step[] {
  const status = Number(report.declarationStatus)
  return [{ status: 0 }, ...status ? [{ status: status > 7 ? 8 : 1 }] : [], ...auditsOf(db, report)]
}

const history = createHistory(declarations, stepsOf)
const medicalHistory = createHistory(medicalDeclarations, auditsOf)

/** Lists yearly declarations unless the request names another type. */
function list(rows: Declaration[], call: Call) {
  const callWithType = { ...call, body: { declarationType: '1', ...call.body } }
  return matchingReports(rows, callWithType, 'year', 'declarationType', 'declarationSubtype', 'declarationStatus', 'sendstatus', 'zeroApply')
    .filter(row => matches(row, call.body, 'compName'))
}

/** How many yearly declarations of producers and of hospitals wait for the user's office. */
export function declarationCounters(call: Call) {
  const count = (rows: Declaration[]) => visibleRows(rows, call)
    .filter(({ declarationType, declarationStatus }) => declarationType === '1' && isWaitingFor(call, declarationStatus))
    .length
  return { productReportApprovalCount: count(declarations(call.db)), medicalReportApprovalCount: count(medicalDeclarations(call.db)) }
}

const isToAudit = ({ declarationType, declarationStatus }: Declaration) => declarationType === '1' && isAuditedBy('producers', declarationStatus, 'county')

function audit(call: Call) {
  const { db, account, body } = call
  const report = reportNamed(declarations(db), call, body.reportMainId)
  if (!account.authority || officeOf(account.userLevel) !== 'county')
    refuse('产废年报由县级管理部门审核')
  if (!isToAudit(report))
    refuse('该年报不在待审核状态')
  checkDecision(body, 'auditType')
  decide(call, report, statusAfter('producers', report.declarationStatus, body.auditType))
}

/** A refusal needs its reason. */
function checkDecision(body: Call['body'], field: string) {
  if (!['1', '2'].includes(String(body[field])))
    refuse('请选择审核结果')
  if (String(body[field]) === '2')
    requireFields(body, { auditRemark: '请填写审核意见' })
}

function decide(call: Call, report: Declaration, status: unknown) {
  report.declarationStatus = String(status)
  history.add(call, report, status)
}

/** The authority allows or refuses a producer's request to change a declaration. */
function decideOnChange(call: Call) {
  const report = reportNamed(declarations(call.db), call, call.body.reportMainId)
  if (!call.account.authority)
    refuse('没有权限审核该申请')
  if (report.declarationStatus !== '9')
    refuse('该申报没有待审核的变更申请')
  const statuses: Record<string, string> = { 1: '10', 2: '11' }
  decide(call, report, statuses[call.body.auditStatus] ?? refuse('请选择审查意见'))
}

export const declarationRoutes: RouteGroup = (business) => {
  business.list('/basAreportMain', call => list(declarations(call.db), call))
  business.post('/basAreportAudio/list', call => history.of(call.db, reportNamed(declarations(call.db), call, call.body.id).pkId))
  business.post('/basAreportAudio/saveAuditReport', audit)
  business.post('/basAreportAudio/getApplyChangeAudit', call =>
    history.of(call.db, reportNamed(declarations(call.db), call, call.body.pkId).pkId).filter(({ auditStatus }) => auditStatus === '9').at(-1))
  business.post('/basAreportAudio/applyChangeAudit', decideOnChange)

  business.list('/basMedicalMain', call => list(medicalDeclarations(call.db), call))
  business.post('/basMedicalAudio/list', call => medicalHistory.of(call.db, reportNamed(medicalDeclarations(call.db), call, call.body.id).pkId))
}

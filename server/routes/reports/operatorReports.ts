import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { Report } from './reports'
import { isAuditedBy, officeOf, pastAudits, statusAfter } from '../../../src/records/reportAudits'
import { refuse } from '../../api'
import { table } from '../../db'
import { enterpriseOf } from '../../people'
import { matches, visibleRows } from '../../rows'
import { ownProvince } from '../../settings'
import { enterpriseRegister } from '../accounts/enterpriseRegister'
import { permits } from '../plans/permits'
import { createHistory, filingTime, isInDirectCounty, matchingReports, reportNamed } from './reports'
import { receivedWastes } from './wasteYears'

/** What an operator reports about a year under its permit. */
export interface OperatorReport extends Report, ReturnType<typeof otherFacts> {
  cerbaseid: string
  unitname: string
  year: string
  provincecode: string
  citycode: string
  countrycode: string
  licenseno: string
  operatortype: string
  operatetype: string
  validendtime: string
  status: string
  applyFlag: string
  sendstatus: string
  zeroApply: string
  zeroContent: string
}

/** Statuses of the reports of last year and of the year before, by operator. */
const states: Record<string, string[]> = { E2001: ['1', '6'], E2002: ['4', '5'], E2003: ['7', '9'], E2004: ['2', '3'], E5005: ['2', '6'] }
const statesInMorvek: Record<string, string[]> = { E2001: ['1', '6'], E2002: ['4', '7'], E2003: ['4', '3'], E2004: ['6', '6'], E5005: ['0', '6'] }

const workflowOf = ({ edition }: Database) => edition === 'morvek' ? 'operatorsInTwoSteps' : 'operators'

/** In morvek, the report of the current year can be filed before the year has ended. */
const yearsOf = ({ seededAt, edition }: Database) => [...new Set([seededAt.year() - 1, seededAt.year() - 2, 2022]), ...edition === 'morvek' ? [seededAt.year()] : []]

export const operatorReports = table((db): OperatorReport[] => permits(db).filter(({ isEnable }) => isEnable === '1').flatMap((permit, index) =>
  yearsOf(db).filter(year => year < db.seededAt.year() || permit.enterId === 'E2001').map((year) => {
    const { enterId, provinceCode, cityCode, countyCode } = permit
    const status = (db.edition === 'morvek' ? statesInMorvek : states)[enterId]?.[db.seededAt.year() - 1 - year] ?? (year === db.seededAt.year() ? '1' : '6')
    const isZero = !receivedWastes(db, enterId).length
    return {
      pkId: `JY${year}${enterId}`,
      enterid: enterId,
      filed: status === '0' ? '' : filingTime(db, year, index),
      cerbaseid: permit.id,
      unitname: permit.unitName,
      year: String(year),
      provincecode: provinceCode,
      citycode: cityCode,
      countrycode: countyCode,
      licenseno: permit.licenseNo,
      operatortype: permit.bussUnitType,
      operatetype: permit.licenseType,
      validendtime: permit.validEndDate,
      status,
      applyFlag: status === '0' ? '0' : '1',
      sendstatus: status === '6' ? '1' : '0',
      zeroApply: isZero ? '1' : '0',
      zeroContent: isZero ? '本年度没有接收危险废物' : '',
      ...otherFacts(db, enterId),
    }
  })))

function otherFacts(db: Database, enterid: string) {
  const { contact, phone } = enterpriseOf(db, enterid)!
  const { lxrdzyx } = enterpriseRegister(db).find(({ qybh }) => qybh === enterid)!
  return {
    totalvalue: '8600',
    totalemployee: '126',
    contactperson: contact,
    tel: phone,
    fax: '',
    mobilephone: phone,
    email: lxrdzyx,
    entertype: '150',
    investenterprise: '',
    reportuser: contact,
    reportmobile: phone,
    prearrange: '1',
    operationrecord: '1',
    operateaccident: '全年开展突发环境事件应急演练2次',
    accidentcount: '0',
  }
}

const history = createHistory(operatorReports, (db, { enterid, status }) => pastAudits(workflowOf(db), status, isInDirectCounty(db, enterid)))

/** An operator's yearly report that the user may see. */
export const operatorReportNamed = (call: Call, pkId: unknown) => reportNamed(operatorReports(call.db), call, pkId)

/** In morvek, the province takes the second audit step, and any other authority the first. */
function officesOf({ db, account }: Call) {
  const { area } = enterpriseOf(db, account.enterprise)!
  if (db.edition === 'morvek')
    return [area === ownProvince ? 'city' : 'county'] as const
  return [officeOf(account.userLevel), ...db.edition === 'belmar' && account.isSgx ? ['direct' as const] : []]
}

export function operatorCounters(call: Call) {
  return {
    manageReportApprovalCount: visibleRows(operatorReports(call.db), call)
      .filter(({ status, applyFlag }) => applyFlag === '1' && isAuditedBy(workflowOf(call.db), status, ...officesOf(call)))
      .length,
  }
}

function audit(call: Call) {
  const { db, account, body } = call
  const report = operatorReportNamed(call, body.baseid)
  if (!account.authority || !isAuditedBy(workflowOf(db), report.status, ...officesOf(call)))
    refuse('该年报不由您审核，或已审核')
  if (!['1', '2'].includes(String(body.auditResult)))
    refuse('请选择审核结果')
  if (Number(body.auditStatus) !== statusAfter(workflowOf(db), report.status, String(body.auditResult), account.isSgx))
    refuse('审核后的状态不正确，请刷新后重试')
  report.status = String(body.auditStatus)
  history.add(call, report, report.status)
}

export const operatorReportRoutes: RouteGroup = (business) => {
  business.list('/tBasCerNewbasereport/check', call =>
    matchingReports(operatorReports(call.db), call, 'year', 'status', 'sendstatus', 'zeroApply', 'operatetype').filter(row => matches(row, call.body, 'unitname', 'licenseno')))
  business.post('/tBasCerNewbasereportAudit/list', call => history.of(call.db, operatorReportNamed(call, call.body.baseid).pkId))
  business.post('/tBasCerNewbasereportAudit/save', audit)
}

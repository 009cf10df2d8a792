import type { Office } from '../../../src/records/reportAudits'
import type { Call } from '../../api'
import type { Database } from '../../db'
import dayjs from 'dayjs'
import { levelsOf } from '../../../src/records/areas'
import { dateTimePattern, now } from '../../../src/records/dates'
import { isAuditedBy, officeOf } from '../../../src/records/reportAudits'
import { refuse } from '../../api'
import { isWithin } from '../../areas'
import { table } from '../../db'
import { enterpriseOf } from '../../people'
import { visibleRows } from '../../rows'
import { sgxCountyCodes } from '../../settings'

/** What an enterprise files about a year, or a part of it. */
export interface Report {
  pkId: string
  enterid: string
  /** When it was filed; a draft has no time yet. */
  filed: string
}

/** A step in the history of a report; without an office, the enterprise itself took it. */
export interface Step {
  status: number
  office?: Office
}

interface StoredStep {
  reportId: string
  auditStatus: string
  checker: string
  auditDate: string
  auditRemark: string
}

/** Reports are filed in the weeks after their year, but at least 24 days ago, so that there was time to audit them. */
export function filingTime(db: Database, year: number, index: number) {
  const usual = dayjs(`${year + 1}-01-08 09:20:00`).add(index, 'day')
  const latest = db.seededAt.subtract(24 + index % 6, 'day')
  return (usual.isBefore(latest) ? usual : latest).format(dateTimePattern)
}

export const isInDirectCounty = (db: Database, enterid: string) => sgxCountyCodes.includes(enterpriseOf(db, enterid)!.area)

/** Whether a report waits for the user's office. All kinds go from the county upwards; some audits are done outside the app. */
export const isWaitingFor = ({ account }: Call, status: string) => isAuditedBy('operators', status, officeOf(account.userLevel))

/** The auditor of an office in the enterprise's area; without an office, the enterprise's own contact. */
function checkerOf(db: Database, enterid: string, office?: Office) {
  const { area, contact } = enterpriseOf(db, enterid)!
  const [province, city, county] = levelsOf(area)
  const code = office && { province, city, county, direct: county }[office]
  return code ? enterpriseOf(db, `G${code}`)?.contact ?? '管理员' : contact
}

/** The reasons for refusals, by status. */
const refusals: Record<string, string> = { 3: '自行利用处置量与台账不符，请核实后重新提交', 5: '委托利用处置量与联单不符', 7: '年底贮存量超过一年，请说明原因' }
const remarkOn = ({ status, office }: Step) => office ? refusals[status] ?? '数据完整，同意' : status === 9 ? '废物产生量填报有误，申请修改' : ''

/** The history of one kind of report. The first steps are derived from the status that each report has in the seed. */
export function createHistory<R extends Report>(reports: (db: Database) => R[], stepsOf: (db: Database, report: R) => Step[]) {
  const steps = table((db): StoredStep[] => reports(db).flatMap(report => stepsOf(db, report).map(({ status, office }, index, [first]) => ({
    reportId: report.pkId,
    auditStatus: String(status),
    checker: checkerOf(db, report.enterid, office),
    auditDate: dayjs(report.filed || db.seededAt).add(5 * (first.status ? index : index - 1), 'day').format(dateTimePattern),
    auditRemark: remarkOn({ status, office }),
  }))))

  return {
    of: (db: Database, reportId: unknown) => steps(db).filter(step => step.reportId === reportId),
    add({ db, account, body }: Call, { pkId }: Report, status: unknown) {
      steps(db).push({ reportId: pkId, auditStatus: String(status), checker: account.name, auditDate: now(), auditRemark: body.auditRemark ?? '' })
    },
  }
}

/** The reports in the requested area that have the request's values in these fields; an empty value matches all. */
export function matchingReports<R extends Report>(rows: R[], call: Call, ...fields: (keyof R & string)[]) {
  const { body } = call
  const areas = ['provinceCode', 'cityCode', 'countyCode'].map(level => body[level] ?? '')
  return visibleRows(rows, call)
    .filter(({ enterid }) => areas.every(area => isWithin(enterpriseOf(call.db, enterid)!.area, area)))
    .filter(row => fields.every(field => ['', String(row[field] ?? '')].includes(String(body[field] ?? '').trim())))
}

export function reportNamed<R extends Report>(rows: R[], call: Call, pkId: unknown) {
  return visibleRows(rows, { ...call, body: {} }).find(row => row.pkId === pkId) ?? refuse('没有找到该申报')
}

import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { LedgerRow } from '../ledgers/enterpriseLedgers'
import type { Report } from './reports'
import dayjs from 'dayjs'
import { dateTimePattern } from '../../../src/records/dates'
import { add, subtract, toDecimalString } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { table } from '../../db'
import { matches, tonnes } from '../../rows'
import { inbounds, treatments } from '../ledgers/received'
import { wasteCatalogue } from '../ledgers/wastes'
import { permits } from '../plans/permits'
import { placesOf } from './operatorTables'
import { matchingReports, reportNamed } from './reports'

/** What an operator reports about a month under its permit. */
interface MonthReport extends Report {
  unitname: string
  licenseno: string
  operatetype: string
  operatortype: string
  year: string
  month: string
  status: string
  sendstatus: string
  provincecode: string
  citycode: string
  countrycode: string
}

const monthsBack = 14

/** One operator is late with the newest month. */
const isLate = (enterId: string, monthsAgo: number) => enterId === 'E5005' && monthsAgo === 1

const monthReports = table((db): MonthReport[] => Array.from({ length: monthsBack }, (_, index) => index + 1).flatMap((monthsAgo) => {
  const month = db.seededAt.startOf('month').subtract(monthsAgo, 'month')
  return permits(db).filter(({ isEnable }) => isEnable === '1').map(permit => ({
    pkId: `YB${month.format('YYYYMM')}${permit.enterId}`,
    enterid: permit.enterId,
    filed: month.add(1, 'month').format(dateTimePattern),
    unitname: permit.unitName,
    licenseno: permit.licenseNo,
    operatetype: permit.licenseType,
    operatortype: permit.bussUnitType,
    year: String(month.year()),
    month: String(month.month() + 1),
    status: isLate(permit.enterId, monthsAgo) ? '0' : '1',
    sendstatus: monthsAgo > 1 ? '1' : '0',
    provincecode: permit.provinceCode,
    citycode: permit.cityCode,
    countrycode: permit.countyCode,
  }))
}))

const ownWasteSource = '3'
const kindOf = ({ wastename, wastecode, unit }: LedgerRow) => [wastename, wastecode, unit ?? tonnes].join()

/** The month's figures for each waste, from the operator's ledger: what was there, came in, was treated and is left. */
function linesOf(db: Database, { pkId, enterid, year, month }: MonthReport) {
  const start = dayjs(new Date(Number(year), Number(month) - 1))
  const [from, to] = [start, start.add(1, 'month')].map(day => day.format(dateTimePattern))
  const rows = inbounds(db).filter(row => row.enterid === enterid && row.sysSource !== ownWasteSource && String(row.intime) < to)
  return [...new Set(rows.map(kindOf))].map((kind, index) => {
    const received = rows.filter(row => kindOf(row) === kind)
    const treated = treatments(db).filter(({ receivedId, outtime }) => outtime < to && received.some(({ id }) => id === receivedId))
    const sum = (quantities: unknown[]) => add(...quantities.map(String))
    const numbers = (before: boolean) => ({
      received: sum(received.filter(({ intime }) => (String(intime) < from) === before).map(({ receivednum }) => receivednum)),
      treated: sum(treated.filter(({ outtime }) => (outtime < from) === before).map(({ quantity }) => quantity)),
    })
    const [earlier, current] = [numbers(true), numbers(false)]
    const last = subtract(earlier.received, earlier.treated)
    const figures = { lastmonthremain: last, num: current.received, realutilizescale: current.treated, transoutNum: 0, realstorenum: subtract(add(last, current.received), current.treated) }
    const [{ wastename, wastecode, unit = tonnes, disposal }] = received
    return {
      pkId: `${pkId}-${index + 1}`,
      wastename: String(wastename),
      wastecode: String(wastecode),
      unit: String(unit),
      form: wasteCatalogue.find(waste => waste.wasteCode === wastecode)?.physical,
      method: String(disposal ?? 'D10'),
      ...Object.fromEntries(Object.entries(figures).flatMap(([field, value]) => [[field, toDecimalString(value)], [`${field}Auto`, toDecimalString(value)]])) as Record<keyof typeof figures, string>,
    }
  }).filter(line => [line.lastmonthremain, line.num, line.realstorenum].some(Number))
}

const requestedReport = (call: Call, pkId: unknown) => reportNamed(monthReports(call.db), call, pkId)

function detail(call: Call) {
  const report = requestedReport(call, String(call.body.pkId).split('-')[0])
  const line = linesOf(call.db, report).find(({ pkId }) => pkId === call.body.pkId) ?? refuse('没有找到该废物')
  const [treatment, store] = placesOf(call.db, report.enterid, line.method)
  const place = (facilityname: string, method: string, quantity: string) =>
    Number(quantity) ? [{ facilityname, method, disposalnum: quantity, disposalnumAuto: quantity }] : []
  return {
    wasteList: [line],
    wasteFacilityList: place(treatment, line.method, line.realutilizescale),
    wasteStorageList: place(store, 'S', line.realstorenum),
    wasteTransList: [],
  }
}

/** Returns a report to the operator, who has to submit it again. */
function reject(call: Call) {
  const report = requestedReport(call, call.body.pkId)
  if (!call.account.authority)
    refuse('没有权限退回月报')
  if (report.status !== '1')
    refuse('该月报还没有提交')
  report.status = '0'
}

export const operatorMonthRoutes: RouteGroup = (business) => {
  business.list('/tBasCerMonthreport/reportList', call =>
    matchingReports(monthReports(call.db), call, 'year', 'month', 'status', 'sendstatus', 'operatetype').filter(row => matches(row, call.body, 'unitname', 'licenseno')))
  business.post('/tBasCerMonthreport/rejectReport', reject)
  business.post('/tBasCerMonthreport/wasteList', call => linesOf(call.db, requestedReport(call, call.body.pkId)))
  business.post('/tBasCerMonthreport/getMonthReportDetail', detail)
}

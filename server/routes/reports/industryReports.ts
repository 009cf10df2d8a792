import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { Report, Step } from './reports'
import { multiply, subtract, toDecimalString } from '../../../src/records/quantities'
import { isAuditedBy, officeOf, pastAudits, statusAfter } from '../../../src/records/reportAudits'
import { refuse } from '../../api'
import { table } from '../../db'
import { enterpriseOf } from '../../people'
import { matches, visibleRows } from '../../rows'
import { enterpriseRegister } from '../accounts/enterpriseRegister'
import { createHistory, filingTime, isWaitingFor, matchingReports, reportNamed } from './reports'

/** What an enterprise reports about its waste that isn't hazardous. */
interface IndustryReport extends Report {
  enterName: string
  orgCode: string
  areaCode: string
  industryType: string
  creator: string
  creatorTel: string
  years: string
  status: string
  declarationDate: string
}

/** A year's waste in tonnes, the part that the enterprise uses itself, and who takes the rest. */
type Yearly = [enterid: string, status: string, name: string, type: string, code: string, source: string, physical: string, quantity: number, ownPart: number, taker: string]

const yearly: Yearly[] = [
  ['E1001', '1', '金属边角料', 'SW17可再生类废物', '900-001-S17', '1', 'S', 320, 0, '甲城再生金属有限公司'],
  ['E1003', '1', '废轮胎', 'SW17可再生类废物', '900-006-S17', '4', 'S', 14, 0, '甲城橡胶再生有限公司'],
  ['E1002', '2', '一般污水处理污泥', 'SW07污泥', '140-001-S07', '3', 'SS', 96, 0, '西岭建材有限公司'],
  ['E7001', '3', '塑料边角料', 'SW17可再生类废物', '900-003-S17', '1', 'S', 45, 0.6, '甲城塑料再生有限公司'],
  ['E1005', '0', '铅锌尾矿', 'SW05尾矿', '091-002-S05', '1', 'S', 52000, 0.3, '云溪充填材料有限公司'],
  ['E1008', '4', '粉煤灰', 'SW02粉煤灰', '900-001-S02', '2', 'S', 38000, 0, '临海水泥有限公司'],
  ['E1007', '5', '废保温材料', 'SW59其他工业固体废物', '900-099-S59', '4', 'S', 21, 0, '乙港固体废物填埋场'],
  ['E1009', '1', '废钢砂', 'SW59其他工业固体废物', '900-099-S59', '2', 'S', 260, 0, '北屿建材有限公司'],
  ['E1013', '6', '高炉渣', 'SW01冶炼废渣', '312-001-S01', '1', 'S', 210000, 0.4, '戊泉水泥有限公司'],
]

export const industryReports = table((db): IndustryReport[] => yearly.flatMap(([enterid, latestStatus], index) =>
  [...new Set([db.seededAt.year() - 1, db.seededAt.year() - 2, 2022])].map((year) => {
    const { name, area, contact, phone } = enterpriseOf(db, enterid)!
    const { tyshxydm, hyfl1 } = enterpriseRegister(db).find(({ qybh }) => qybh === enterid)!
    const status = year === db.seededAt.year() - 1 ? latestStatus : '6'
    const filed = status === '0' ? '' : filingTime(db, year, index)
    return {
      pkId: `GF${year}${enterid}`,
      enterid,
      filed,
      enterName: name,
      orgCode: tyshxydm,
      areaCode: area,
      industryType: hyfl1,
      creator: contact,
      creatorTel: phone,
      years: String(year),
      status,
      declarationDate: filed,
    }
  })))

/** The city and the province audit these reports outside the app, in the same steps as the operators' reports. */
const stepsOf = (_: Database, { status }: IndustryReport): Step[] => pastAudits('operators', status)

const history = createHistory(industryReports, stepsOf)

/** What became of the waste of a year. */
export function industryWasteOf(enterid: string) {
  const [, , wasteName, wasteType, wasteCode, wasteSource, physical, quantity, ownPart, taker] = yearly.find(([id]) => id === enterid)!
  const ownQuantity = multiply(quantity, ownPart)
  const stored = multiply(quantity, 0.02)
  const disposal = { disposalWasteName: wasteName, disposalMethod: '1', disposalDetail: '作为原料再生利用', disposalDetailOther: '', disposalStock: '0' }
  return {
    wasteList: [{ wasteName, wasteType, wasteCode, yield: toDecimalString(quantity), wasteSource, physical, lastStock: '0' }],
    disposalExtraList: [{ ...disposal, manageUnitName: taker, manageLinkMan: '业务部', disposalNum: toDecimalString(subtract(quantity, ownQuantity, stored)) }],
    disposalThisList: ownQuantity ? [{ ...disposal, facilitiesName: '综合利用车间', disposalDetail: '返回生产线', disposalNum: toDecimalString(ownQuantity) }] : [],
    storageList: [{ storageWasteName: wasteName, facilitiesName: '一般固废贮存场', storageMethod: '贮存场', storageDetail: '防雨、防扬散', storageNum: toDecimalString(stored) }],
  }
}

function detail(call: Call) {
  const base = reportNamed(industryReports(call.db), call, call.params.pkId)
  return { base, ...industryWasteOf(base.enterid) }
}

const isToAudit = ({ status }: IndustryReport) => isAuditedBy('industry', status, 'county')
export function industryCounters(call: Call) {
  return {
    industryReportApprovalCount: visibleRows(industryReports(call.db), call).filter(({ status }) => isWaitingFor(call, status)).length,
  }
}

function audit(call: Call) {
  const { db, account, body } = call
  const report = reportNamed(industryReports(db), call, body.reportId)
  if (!account.authority || officeOf(account.userLevel) !== 'county')
    refuse('一般工业固废年报由县级管理部门审核')
  if (!isToAudit(report))
    refuse('该年报不在待审核状态')
  if (Number(body.auditStatus) !== statusAfter('industry', report.status, body.auditResult))
    refuse('审核后的状态不正确')
  report.status = String(body.auditStatus)
  history.add(call, report, report.status)
}

export const industryReportRoutes: RouteGroup = (business) => {
  business.list('/tBasIndustryAreportBase/audioList', call => matchingReports(industryReports(call.db), call, 'years', 'status')
    .filter(row => matches(row, call.body, 'enterName')))
  business.get('/tBasIndustryAreportBase/getReport/:pkId', detail)
  business.post('/tBasIndustryAreportAudio/list', call => history.of(call.db, reportNamed(industryReports(call.db), call, call.body.reportId).pkId))
  business.post('/tBasIndustryAreportAudio/save', audit)
}

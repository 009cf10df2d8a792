import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { Share } from '../reports/wasteYears'
import type { NationalEnterprise } from './nationalEnterprises'
import { namesOf } from '../../../src/records/areas'
import { changeYearValue } from '../../../src/records/dates'
import { add, toDecimalString } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { areaTree, fullNameOf } from '../../areas'
import { codeTables } from '../../codeTables'
import { matches } from '../../rows'
import { weightOf } from '../ledgers/labels'
import { declarations, medicalDeclarations } from '../reports/declarations'
import { industryReports, industryWasteOf } from '../reports/industryReports'
import { operatorReports } from '../reports/operatorReports'
import { ownLines, placesOf, receivedLines } from '../reports/operatorTables'
import { wasteYears } from '../reports/wasteYears'
import { enterpriseNamed, matchingEnterprises } from './nationalEnterprises'
import { methodsOf, permitsOf } from './nationalPermits'

interface FiledReport {
  enterid: string
  year: string
  /** When it was filed; a draft has no time yet. */
  filed: string
  status?: string
}

/** Pairs each enterprise with its reports; generated enterprises have those of their model. */
function reportsOf<R extends FiledReport>(enterprises: NationalEnterprise[], reports: R[], year?: unknown) {
  const filedReports = reports.filter(report => report.filed && (!year || report.year === String(year).trim()))
  return enterprises.flatMap(enterprise => filedReports.filter(({ enterid }) => enterid === enterprise.model).map(report => ({ enterprise, report })))
}

type Kind = 'WF' | 'YF' | 'JY' | 'GF'

/** A report's number contains the enterprise's id, and a line's number that of its report. */
const numberOf = (kind: Kind, { year }: FiledReport, { qybh }: NationalEnterprise) => `${kind}${year}${qybh}`
const reporterOf = (call: Call, number: unknown) => enterpriseNamed(call, /[EN]\d+/.exec(String(number))?.[0])

/** The national platform's codes for the stages of a report, by the province's codes. */
const stages: Record<string, string> = { 1: '1', 2: '3', 3: '2', 4: '5', 5: '4', 6: '7', 7: '6', 9: '7', 10: '6' }

/** Caches the result for each model, which many generated enterprises share. */
function memoize<T>(compute: (enterid: string) => T) {
  const results = new Map<string, T>()
  return (enterid: string) => {
    if (!results.has(enterid))
      results.set(enterid, compute(enterid))
    return results.get(enterid)!
  }
}

function sumsOf(db: Database) {
  return memoize((enterid) => {
    const years = wasteYears(db, enterid)
    const sum = (field: 'produced' | 'left' | 'last' | 'treated') => toDecimalString(add(...years.map(year => weightOf(year[field], year.waste))))
    return { csl: sum('produced'), ljzcsl: sum('left'), ylzcsl: sum('last'), zxczl: sum('treated') }
  })
}

const isYearly = ({ declarationType }: { declarationType: string }) => declarationType === '1'

function producerReports(db: Database, enterprises: NationalEnterprise[], year?: unknown) {
  const sums = sumsOf(db)
  const areas = areaTree()
  return reportsOf(enterprises, declarations(db).filter(isYearly), year).map(({ enterprise, report }) => {
    const { qybh, dwmc, zzjgdm, dwszsf, dwszcs, dwszqx, model } = enterprise
    const [sfmc, csmc, xzqhmc] = namesOf(areas, [dwszsf, dwszcs, dwszqx])
    return { qybh, dwmc, zzjgdm, sfmc, csmc, xzqhmc, bbbh: numberOf('WF', report, enterprise), nd: report.year, sfsbwf: report.zeroApply, ...sums(model) }
  })
}

function listOfProducers(call: Call) {
  const { dwmc, sf, cs, qx, nd } = call.body
  return producerReports(call.db, matchingEnterprises(call, dwmc, sf, cs, qx), nd).filter(row => matches(row, call.body, 'sfsbwf'))
}

function listOfHospitals(call: Call) {
  const { dwmc, dwszsf, dwszcs, dwszqx, nd } = call.body
  const sums = sumsOf(call.db)
  return reportsOf(matchingEnterprises(call, dwmc, dwszsf, dwszcs, dwszqx), medicalDeclarations(call.db).filter(isYearly), nd)
    .map(({ enterprise, report }) => ({ ...enterprise, bbbh: numberOf('YF', report, enterprise), nd: report.year, sbrq: changeYearValue(report.filed), csl: sums(enterprise.model).csl }))
}

/** The wastes of a producer or a hospital. */
function wasteLines(call: Call) {
  const { bbbh } = call.body
  return wasteYears(call.db, reporterOf(call, bbbh).model).map(({ waste, produced, last, left }, index) => ({
    lsbh: `${bbbh}-${index + 1}`,
    fwmc: waste.wasteName,
    fwlb: waste.wasteType,
    fwdm: waste.wasteCode,
    csl: weightOf(produced, waste),
    xtmc: codeTables.physical[waste.physical],
    ylzcsl: weightOf(last, waste),
    ljzcsl: weightOf(left, waste),
  }))
}

/** Where the wastes were stored, treated and handed over; each kind of report has its own names for these lists. */
function places([storesField, treatmentsField, handOversField]: string[]) {
  return (call: Call) => {
    const { bbbh } = call.body
    const years = wasteYears(call.db, reporterOf(call, bbbh).model)
    const entries = (list: 'stores' | 'treatments' | 'handOvers', nameField: string) => years.flatMap((year, index) =>
      year[list].map((share: Share) => ({ nblsbh: `${bbbh}-${index + 1}`, [nameField]: share.name, czfs: share.method, sl: weightOf(share.quantity, year.waste) })))
    return { [storesField]: entries('stores', 'czssmc'), [treatmentsField]: entries('treatments', 'czssmc'), [handOversField]: entries('handOvers', 'dwmc') }
  }
}

function listOfOperators(call: Call) {
  const { db, body: { dwmc, szsf, szcs, szqx, nd } } = call
  const enterprises = matchingEnterprises(call, dwmc, szsf, szcs, szqx)
  const permits = new Map(permitsOf(db, enterprises).filter(({ qybz }) => qybz === '1').map(permit => [permit.qybh, permit]))
  const receivedQuantity = memoize(enterid => toDecimalString(add(...receivedLines(db, { pkId: '', enterid }).filter(({ measureunit }) => measureunit === 'T').map(({ receivenum }) => receivenum))))
  return reportsOf(enterprises, operatorReports(db), nd).map(({ enterprise, report }) => {
    const permit = permits.get(enterprise.qybh)
    return {
      qybh: enterprise.qybh,
      bbbh: numberOf('JY', report, enterprise),
      nd: report.year,
      bbzt: stages[report.status],
      dwmc: enterprise.dwmc,
      xkzbh: permit?.xkzbh,
      lxr: enterprise.lxr,
      hzjyzgm: permit?.hzjygm,
      czfs: permit?.czfs,
      fwlb: permit?.fwlb,
      sjnjyzgm: receivedQuantity(enterprise.model),
    }
  }).filter(row => matches(row, call.body, 'bbzt', 'xkzbh'))
}

function operatorFacts(call: Call) {
  const { db } = call
  const enterprise = reporterOf(call, call.body.bbbh)
  const permit = permitsOf(db, [enterprise]).find(({ qybz }) => qybz === '1') ?? refuse('没有找到该许可证')
  const { totalvalue, totalemployee, operatetype } = operatorReports(db).find(({ enterid }) => enterid === enterprise.model)!
  return {
    ...permit,
    yzbm: enterprise.yzbm,
    xzqhdm: enterprise.dwszqx,
    jyfsmc: codeTables.permitType[operatetype],
    yxqx: `${permit.yxqksqr}至${permit.yxqjsrq}`,
    jydwlb: codeTables.jydwlb[permit.jydwlb],
    zcz: totalvalue,
    zgzrs: totalemployee,
    lxr: enterprise.lxr,
    lxrsj: enterprise.lxrsj,
  }
}

const units: Record<string, string> = { T: '吨', C: '桶' }

function receivedRows(call: Call, bbbh: unknown) {
  const { model } = reporterOf(call, bbbh)
  return receivedLines(call.db, { pkId: String(bbbh), enterid: model }).map(line => ({
    line,
    row: { lsbh: line.pkId, fwmc: line.wastename, fwdm: line.wastecode, jsl: line.receivenum, ndnljzc: line.yearaccumulate, xtmc: line.form, dw: units[line.measureunit] },
  }))
}

function receivedDetail(call: Call) {
  const [bbbh] = String(call.body.lsbh).split('-')
  const { line, row } = receivedRows(call, bbbh).find(({ row }) => row.lsbh === call.body.lsbh) ?? refuse('没有找到该废物')
  const [ssmc] = placesOf(call.db, reporterOf(call, bbbh).model, line.disposalmethod)
  return {
    info: { ...row, sndylzc: line.lastyearlast, pyl: line.storageoffset, ms: line.description },
    list1: [{ ssmc, czfsmc: codeTables.czlyfs[line.disposalmethod], sl: line.usedisposalnum }],
    list2: [],
  }
}

function ownWastes(call: Call) {
  const { bbbh } = call.body
  return ownLines(call.db, { pkId: bbbh, enterid: reporterOf(call, bbbh).model }).map(({ line }) => ({
    fwbh: line.wastetype,
    fwmc: line.wastename,
    fwlb: line.wastecode,
    wxfwms: line.description,
    csl: line.producenum,
    ljzcsl: line.storagenum,
    md: line.density,
    dw: units[line.measureunit],
    xt: codeTables.physical[line.form],
  }))
}

function listOfIndustry(call: Call) {
  const { dwmc, dwszsf, dwszcs, dwszqx, nd } = call.body
  const producedQuantity = memoize(enterid => industryWasteOf(enterid).wasteList[0].yield)
  return reportsOf(matchingEnterprises(call, dwmc, dwszsf, dwszcs, dwszqx), industryReports(call.db).map(report => ({ ...report, year: report.years })), nd)
    .map(({ enterprise, report }) => ({
      ...enterprise,
      bbbh: numberOf('GF', report, enterprise),
      nd: report.year,
      sblx: '年度申报',
      shzt: stages[report.status],
      sbrq: changeYearValue(report.filed),
      csl: producedQuantity(enterprise.model),
    }))
}

function industryWastes(call: Call) {
  const { bbbh } = call.body
  const { qybh, model } = reporterOf(call, bbbh)
  return industryWasteOf(model).wasteList.map((waste, index) =>
    ({ lsbh: `${bbbh}-${index + 1}`, qybh, fwlbmc: waste.wasteType, fwlb: waste.wasteCode, csl: waste.yield, ms: waste.wasteName }))
}

function industryDisposals(call: Call) {
  const enterprise = reporterOf(call, call.body.bbbh)
  const { disposalExtraList, disposalThisList, storageList } = industryWasteOf(enterprise.model)
  return {
    tEntEnterprise: enterprise,
    outList: disposalExtraList.map(row => ({ sf: fullNameOf(enterprise.dwszsf), dwmc: row.manageUnitName, lxr: row.manageLinkMan, lxrsj: '', czfs: row.disposalDetail, sl: row.disposalNum })),
    czList: disposalThisList.map(row => ({ czssmc: row.facilitiesName, czfs: row.disposalDetail, sl: row.disposalNum })),
    zcList: storageList.map(row => ({ czssmc: row.facilitiesName, czfs: row.storageMethod, sl: row.storageNum })),
  }
}

/** The yearly reports of all provinces. */
export const nationalReportRoutes: RouteGroup = (business) => {
  business.list('/nationalDepartment/getWasteReportList', listOfProducers)
  business.list('/nationalDepartment/getNationalEnterReport', call => producerReports(call.db, [enterpriseNamed(call, call.body.qybh)]))
  business.list('/nationalDepartment/getHgenWasteList', wasteLines)
  business.post('/nationalDepartment/getHgenDisposal', places(['bdwcc', 'bdwly', 'wdwly']))
  business.list('/nationalDepartment/getMedicalReportList', listOfHospitals)
  business.list('/nationalDepartment/getMedicalWasteList', wasteLines)
  business.post('/nationalDepartment/getMedicalDisposal', places(['zcList', 'czList', 'outList']))

  business.list('/nationalDepartment/getCerbaseReportList', listOfOperators)
  business.post('/nationalDepartment/getCerbaseReportInfo', operatorFacts)
  business.post('/nationalDepartment/getCerbaseReportDisposal', (call) => {
    const permit = permitsOf(call.db, [reporterOf(call, call.body.bbbh)]).find(({ qybz }) => qybz === '1')
    return permit && methodsOf(call.db, permit.xtbh)
  })
  business.post('/nationalDepartment/getCerbaseReportWaste', call => receivedRows(call, call.body.bbbh).map(({ row }) => row))
  business.post('/nationalDepartment/getCerbaseReportNewWaste', ownWastes)
  business.post('/nationalDepartment/getCerbaseReportWasteDetail', receivedDetail)

  business.list('/nationalDepartment/getIndustyReportList', listOfIndustry)
  business.list('/nationalDepartment/getIndustyWasteList', industryWastes)
  business.post('/nationalDepartment/getIndustyDisposal', industryDisposals)
}

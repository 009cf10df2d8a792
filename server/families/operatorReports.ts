import type { Call, Family } from '../api'
import type { World } from '../world'
import type { PlanWaste } from './plans'
import type { Report } from './reports'
import { add, multiply, plain, round, subtract } from '../../src/records/quantities'
import { auditsTo, isAuditedBy, officeOf, statusAfter } from '../../src/records/reportAudits'
import { refuse } from '../api'
import { codeTables } from '../codeTables'
import { enterpriseOf } from '../people'
import { barrels, holds, inSight } from '../rows'
import { ownProvince } from '../settings'
import { table } from '../world'
import { storeFacilities } from './facilities'
import { approvedMethods, permits } from './permits'
import { plannedWastes } from './plannedWastes'
import { plans } from './plans'
import { register } from './register'
import { filedAfter, histories, isDirect, reportNamed, reportsAsked } from './reports'
import { wasteYears } from './wasteYears'

/** What an operator reports about a year under its permit. */
interface OperatorReport extends Report {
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

/** How far the reports of last year and of the year before have come. */
const states: Record<string, string[]> = { E2001: ['1', '6'], E2002: ['4', '5'], E2003: ['7', '9'], E2004: ['2', '3'], E5005: ['2', '6'] }
const statesInMorvek: Record<string, string[]> = { E2001: ['1', '6'], E2002: ['4', '7'], E2003: ['4', '3'], E2004: ['6', '6'], E5005: ['0', '6'] }

const ladderOf = ({ edition }: World) => edition === 'morvek' ? 'operatorsInTwoSteps' : 'operators'

/** What others plan to send to an operator in a year, each waste once. */
function received(world: World, enterid: string) {
  const numbers = plans(world).filter(plan => plan.manageEnterId === enterid && plan.enterId !== enterid).map(({ planNo }) => planNo)
  const groups = new Map<string, PlanWaste & { quantity: number }>()
  for (const row of plannedWastes(world).filter(({ planNo }) => numbers.includes(planNo))) {
    const key = [row.wasteName, row.wasteCode, row.unit].join()
    groups.set(key, { ...row, quantity: add(groups.get(key)?.quantity, row.outNum) })
  }
  return [...groups.values()]
}

/** Morvek's reports of the running year can be filed before its end. */
const yearsOf = ({ seeded, edition }: World) => [seeded.year() - 1, seeded.year() - 2, ...edition === 'morvek' ? [seeded.year()] : []]

const operatorReports = table((world): OperatorReport[] => permits(world).filter(({ isEnable }) => isEnable === '1').flatMap((permit, index) =>
  yearsOf(world).filter(year => year < world.seeded.year() || permit.enterId === 'E2001').map((year) => {
    const { enterId, provinceCode, cityCode, countyCode } = permit
    const status = (world.edition === 'morvek' ? statesInMorvek : states)[enterId]?.[world.seeded.year() - 1 - year] ?? '1'
    const isZero = !received(world, enterId).length
    return {
      pkId: `JY${year}${enterId}`,
      enterid: enterId,
      filed: status === '0' ? '' : filedAfter(world, year, index),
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
      ...otherFacts(world, enterId),
    }
  })))

function otherFacts(world: World, enterid: string) {
  const { contact, phone } = enterpriseOf(world, enterid)!
  const { lxrdzyx } = register(world).find(({ qybh }) => qybh === enterid)!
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

const history = histories(operatorReports, (world, { enterid, status }) => auditsTo(ladderOf(world), status, isDirect(world, enterid)))

const named = (call: Call, pkId: unknown) => reportNamed(operatorReports(call.world), call, pkId)

/** Morvek's own province is its second step, and whoever else looks at a report its first. */
function officesOf({ world, account }: Call) {
  const { area } = enterpriseOf(world, account.enterprise)!
  if (world.edition === 'morvek')
    return [area === ownProvince ? 'city' : 'county'] as const
  return [officeOf(account.userLevel), ...world.edition === 'belmar' && account.isSgx ? ['direct' as const] : []]
}

export function operatorCounters(call: Call) {
  return {
    manageReportApprovalCount: inSight(operatorReports(call.world), call)
      .filter(({ status, applyFlag }) => applyFlag === '1' && isAuditedBy(ladderOf(call.world), status, ...officesOf(call)))
      .length,
  }
}

function audit(call: Call) {
  const { world, account, body } = call
  const report = named(call, body.baseid)
  if (!account.authority || !isAuditedBy(ladderOf(world), report.status, ...officesOf(call)))
    refuse('该年报不由您审核，或已审核')
  if (!['1', '2'].includes(String(body.auditResult)))
    refuse('请选择审核结果')
  if (Number(body.auditStatus) !== statusAfter(ladderOf(world), report.status, String(body.auditResult), account.isSgx))
    refuse('审核后的状态不正确，请刷新后重试')
  report.status = String(body.auditStatus)
  history.add(call, report, report.status)
}

function basicFacts(call: Call) {
  const report = named(call, call.params.pkId)
  const permit = permits(call.world).find(({ id }) => id === report.cerbaseid)!
  const row = register(call.world).find(({ qybh }) => qybh === report.enterid)!
  return {
    ...report,
    postcode: row.yzbm,
    legalrepresentative: row.fddbr,
    longitude: row.jd,
    latitude: row.wd,
    address: row.dwdz,
    residence: permit.facilitiesAddress,
    awardoffical: '2',
    awardtime: permit.licenseAwardDate,
    validbegintime: permit.validBeginDate,
  }
}

const unitOf = (unit: unknown) => unit === barrels ? 'C' : 'T'
const isRecovery = (method: string) => method.startsWith('R')

/** What the operator received of each waste, and what became of it: what came in was treated or is still there. */
function receivedLines(world: World, report: OperatorReport) {
  return received(world, report.enterid).map(({ wasteName, wasteCode, physical, unit, disposalMethod, quantity }, index) => {
    const part = (share: number) => round(multiply(quantity, share), unit === barrels ? 0 : 3)
    const [last, left] = [part(0.04), part(0.05)]
    const pairs = { lastyearlast: last, receivenum: quantity, realutilizescale: subtract(add(last, quantity), left), transoutNum: 0, yearaccumulate: left }
    const figures = Object.entries(pairs).flatMap(([field, value]) => [[field, plain(value)], [`${field}Auto`, plain(value)]])
    return {
      pkId: `${report.pkId}-A${index + 1}`,
      wastename: wasteName,
      wastecode: wasteCode,
      // Morvek reads the code itself.
      form: world.edition === 'morvek' ? physical : codeTables.physical[physical],
      measureunit: unitOf(unit),
      density: '',
      ...Object.fromEntries(figures) as Record<keyof typeof pairs, string>,
      realstorenum: plain(left),
      storageoffset: '0',
      usedisposalnum: plain(pairs.realutilizescale),
      questnum: '',
      source: '省内外产废单位',
      description: '',
      disposalmethod: disposalMethod,
    }
  })
}

/** The waste that the operation itself produced. Morvek names its sources by codes of its own. */
function ownLines(world: World, report: OperatorReport) {
  return wasteYears(world, report.enterid).map(({ waste, produced, last, left, treated, handedOver, ...places }, index) => ({
    line: {
      pkId: `${report.pkId}-B${index + 1}`,
      wastetype: waste.wasteType,
      wastename: waste.wasteName,
      wastecode: waste.wasteCode,
      description: waste.situation,
      source: world.edition === 'morvek' ? 'G1' : '1',
      producenum: produced,
      measureunit: unitOf(waste.unit),
      density: '',
      form: waste.physical,
      lastyearlast: last,
      storagenum: left,
      utilizedisposalNum: treated,
      transoutNum: handedOver,
    },
    ...places,
  }))
}

/** A line is found again by the report that its id begins with. */
function lineOf<T>(call: Call, lines: (world: World, report: OperatorReport) => T[], idIn: (line: T) => string) {
  const pkId = String(call.body.pkId)
  return lines(call.world, named(call, pkId.split('-')[0])).find(line => idIn(line) === pkId) ?? refuse('没有找到该废物')
}

/** Where an operator treats what comes for a method, and where it waits for that. */
export function placesOf(world: World, enterid: string, method: string) {
  const facilities = storeFacilities(world).filter(row => row.enterid === enterid)
  const treatment = facilities.find(({ type, disposalmethod }) => type === '2' && disposalmethod === method)
  const store = facilities.find(({ type }) => type === '1')
  return [treatment?.facilityname ?? '综合处理车间', store?.facilityname ?? '危险废物贮存库']
}

function receivedDetail(call: Call) {
  const line = lineOf(call, receivedLines, ({ pkId }) => pkId)
  const [treatment, store] = placesOf(call.world, named(call, line.pkId.split('-')[0]).enterid, line.disposalmethod)
  const place = (facilityname: string, disposalmethod: string, num: string) => ({ facilityname, disposalmethod, num, numAuto: num, measureunit: line.measureunit })
  return {
    wasteList: [line],
    wasteFacilityList: [place(treatment, line.disposalmethod, line.usedisposalnum)],
    wasteStorageList: [place(store, 'S', line.realstorenum)],
    wasteTransList: [],
  }
}

function ownDetail(call: Call) {
  const { line, treatments, stores, handOvers } = lineOf(call, ownLines, ({ line }) => line.pkId)
  const { measureunit } = line
  const places = (rows: typeof stores) => rows.map(({ name, method, quantity }) => ({ facilityname: name, disposalmethod: method, num: quantity, measureunit }))
  return {
    wasteInfo: line,
    wasteFacilityList: places(treatments),
    wasteStorageList: places(stores),
    wasteTransList: handOvers.map(({ name, licenseNo, method, quantity }) => ({ unitname: name, licenseno: licenseNo, disposalmethod: method, num: quantity, measureunit })),
  }
}

/** What a permit allows in a year, in tonnes. */
function scaleOf({ world, body }: Call) {
  const permit = permits(world).find(({ licenseNo }) => licenseNo === body.licenseno) ?? refuse('没有找到该许可证')
  const sum = (is: Partial<ReturnType<typeof approvedMethods>[number]>) => plain(add(...approvedMethods(world)
    .filter(row => row.cerbaseid === permit.id && row.measureunit === 'T' && holds(row, is, 'type', 'dangerormedical'))
    .map(({ num }) => num)))
  return {
    ...permit,
    authorizedScale: sum({}),
    authorizedUtilize: sum({ type: '2' }),
    authorizedDispose: sum({ type: '1' }),
    otherAuthorizedScale: sum({ type: '3' }),
    authorizedMedicalScale: sum({ dangerormedical: '2' }),
  }
}

function actualScale(call: Call) {
  const lines = receivedLines(call.world, named(call, call.body.pkId)).filter(({ measureunit }) => measureunit === 'T')
  const sum = (isCounted: (line: typeof lines[number]) => boolean) => plain(add(...lines.filter(isCounted).map(({ usedisposalnum }) => usedisposalnum)))
  const isMedical = ({ wastecode }: typeof lines[number]) => wastecode.startsWith('841')
  return {
    realTotalT: sum(() => true),
    dangerUtilizeT: sum(({ disposalmethod }) => isRecovery(disposalmethod)),
    totalDisposalT: sum(({ disposalmethod }) => !isRecovery(disposalmethod)),
    storeNum: '0',
    dangerDisposalT: sum(line => !isRecovery(line.disposalmethod) && !isMedical(line)),
    medicalDisposal: sum(isMedical),
  }
}

export const operatorReportFamily: Family = (business) => {
  business.list('/tBasCerNewbasereport/check', call =>
    reportsAsked(operatorReports(call.world), call, 'year', 'status', 'sendstatus', 'zeroApply', 'operatetype').filter(row => holds(row, call.body, 'unitname', 'licenseno')))
  business.post('/tBasCerNewbasereport/queryActualScaleInfo', actualScale)
  business.get('/tBasCerNewbasereport/:pkId', basicFacts)
  business.post('/tCerCerbase/getTCerCerbaseByLicenseNo', scaleOf)
  business.post('/tBasCerAreport/getCerAreportList', call => receivedLines(call.world, named(call, call.body.pkId)))
  business.post('/tBasCerAreport/getCerAreportDetail', receivedDetail)
  business.post('/tBasCerBreport/list', call => ownLines(call.world, named(call, call.body.pkId)).map(({ line }) => line))
  business.post('/tBasCerBreport/getCerBreportDetail', ownDetail)
  business.post('/tBasCerNewbasereportAudit/list', call => history.of(call.world, named(call, call.body.baseid).pkId))
  business.post('/tBasCerNewbasereportAudit/save', audit)
}

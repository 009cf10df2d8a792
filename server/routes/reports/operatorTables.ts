import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { OperatorReport } from './operatorReports'
import { add, multiply, round, subtract, toDecimalString } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { codeTables } from '../../codeTables'
import { barrels, matches } from '../../rows'
import { enterpriseRegister } from '../accounts/enterpriseRegister'
import { storeFacilities } from '../ledgers/facilities'
import { approvedMethods, permits } from '../plans/permits'
import { operatorReportNamed } from './operatorReports'
import { receivedWastes, wasteYears } from './wasteYears'

function basicFacts(call: Call) {
  const report = operatorReportNamed(call, call.params.pkId)
  const permit = permits(call.db).find(({ id }) => id === report.cerbaseid)!
  const row = enterpriseRegister(call.db).find(({ qybh }) => qybh === report.enterid)!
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

type ReportKey = Pick<OperatorReport, 'pkId' | 'enterid'>

/** The quantity of each waste that the operator received, treated and still has in store. */
export function receivedLines(db: Database, report: ReportKey) {
  return receivedWastes(db, report.enterid).map(({ wasteName, wasteCode, physical, unit, disposalMethod, quantity }, index) => {
    const part = (share: number) => round(multiply(quantity, share), unit === barrels ? 0 : 3)
    const [last, left] = [part(0.04), part(0.05)]
    const quantities = { lastyearlast: last, receivenum: quantity, realutilizescale: subtract(add(last, quantity), left), transoutNum: 0, yearaccumulate: left }
    const figures = Object.entries(quantities).flatMap(([field, value]) => [[field, toDecimalString(value)], [`${field}Auto`, toDecimalString(value)]])
    return {
      pkId: `${report.pkId}-A${index + 1}`,
      wastename: wasteName,
      wastecode: wasteCode,
      // Morvek's edition expects the code, the others its name.
      form: db.edition === 'morvek' ? physical : codeTables.physical[physical],
      measureunit: unitOf(unit),
      density: '',
      ...Object.fromEntries(figures) as Record<keyof typeof quantities, string>,
      realstorenum: toDecimalString(left),
      storageoffset: '0',
      usedisposalnum: toDecimalString(quantities.realutilizescale),
      questnum: '',
      source: '省内外产废单位',
      description: '',
      disposalmethod: disposalMethod,
    }
  })
}

/** The waste that the operator itself produced. Morvek has its own codes for the sources. */
export function ownLines(db: Database, report: ReportKey) {
  return wasteYears(db, report.enterid).map(({ waste, produced, last, left, treated, handedOver, ...places }, index) => ({
    line: {
      pkId: `${report.pkId}-B${index + 1}`,
      wastetype: waste.wasteType,
      wastename: waste.wasteName,
      wastecode: waste.wasteCode,
      description: waste.situation,
      source: db.edition === 'morvek' ? 'G1' : '1',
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

/** Finds a line by its id, which begins with the id of its report. */
function lineOf<T>(call: Call, lines: (db: Database, report: OperatorReport) => T[], idOf: (line: T) => string) {
  const pkId = String(call.body.pkId)
  return lines(call.db, operatorReportNamed(call, pkId.split('-')[0])).find(line => idOf(line) === pkId) ?? refuse('没有找到该废物')
}

/** The facility where an operator treats waste by this method, and the one where it stores waste. */
export function placesOf(db: Database, enterid: string, method: string) {
  const facilities = storeFacilities(db).filter(row => row.enterid === enterid)
  const treatment = facilities.find(({ type, disposalmethod }) => type === '2' && disposalmethod === method)
  const store = facilities.find(({ type }) => type === '1')
  return [treatment?.facilityname ?? '综合处理车间', store?.facilityname ?? '危险废物贮存库']
}

function receivedDetail(call: Call) {
  const line = lineOf(call, receivedLines, ({ pkId }) => pkId)
  const [treatment, store] = placesOf(call.db, operatorReportNamed(call, line.pkId.split('-')[0]).enterid, line.disposalmethod)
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
function scaleOf({ db, body }: Call) {
  const permit = permits(db).find(({ licenseNo }) => licenseNo === body.licenseno) ?? refuse('没有找到该许可证')
  const sum = (criteria: Partial<ReturnType<typeof approvedMethods>[number]>) => toDecimalString(add(...approvedMethods(db)
    .filter(row => row.cerbaseid === permit.id && row.measureunit === 'T' && matches(row, criteria, 'type', 'dangerormedical'))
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
  const lines = receivedLines(call.db, operatorReportNamed(call, call.body.pkId)).filter(({ measureunit }) => measureunit === 'T')
  const sum = (isIncluded: (line: typeof lines[number]) => boolean) => toDecimalString(add(...lines.filter(isIncluded).map(({ usedisposalnum }) => usedisposalnum)))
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

/** The content of an operator's yearly report: the enterprise, the waste that it received, and its own. */
export const operatorTableRoutes: RouteGroup = (business) => {
  business.post('/tBasCerNewbasereport/queryActualScaleInfo', actualScale)
  business.get('/tBasCerNewbasereport/:pkId', basicFacts)
  business.post('/tCerCerbase/getTCerCerbaseByLicenseNo', scaleOf)
  business.post('/tBasCerAreport/getCerAreportList', call => receivedLines(call.db, operatorReportNamed(call, call.body.pkId)))
  business.post('/tBasCerAreport/getCerAreportDetail', receivedDetail)
  business.post('/tBasCerBreport/list', call => ownLines(call.db, operatorReportNamed(call, call.body.pkId)).map(({ line }) => line))
  business.post('/tBasCerBreport/getCerBreportDetail', ownDetail)
}

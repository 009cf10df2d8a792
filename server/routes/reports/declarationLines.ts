import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { Declaration } from './declarations'
import { levelsOf } from '../../../src/records/areas'
import { add } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { barrels, matches } from '../../rows'
import { declarations, medicalDeclarations } from './declarations'
import { reportNamed } from './reports'
import { wasteYears } from './wasteYears'

function wasteYearsOf(db: Database, { enterid, declarationType }: Declaration) {
  const parts = { 2: 12, 3: 4 }[declarationType] ?? 1
  return wasteYears(db, enterid, parts)
}

type WasteYear = ReturnType<typeof wasteYears>[number]

/** A line's id consists of the declaration's id and the position of the waste in it. */
const idOf = (report: Declaration, index: number) => `${report.pkId}-${index + 1}`

function wasteLine(report: Declaration, { waste, last, produced, treated, handedOver, left }: WasteYear, index: number) {
  return {
    pkId: idOf(report, index),
    wasteName: waste.wasteName,
    wasteCategory: waste.wasteType,
    wasteCode: waste.wasteCode,
    yield: produced,
    shape: waste.physical,
    dealPreviousStock: last,
    atreatNum: treated,
    atransNum: handedOver,
    dealNowStock: left,
    unit: waste.unit,
  }
}

function treatLines({ waste: { wasteName, wasteCode, unit }, treatments, stores }: WasteYear) {
  return [['1', treatments], ['2', stores]].flatMap(([dataType, places]) =>
    (places as typeof stores).map(({ name, method, quantity }) => ({ wasteName, wasteCode, unit, dataType, disposalFacilities: name, disposalTyoe: method, disposalNumber: quantity })))
}

function transLines({ waste: { wasteName, wasteCode, unit }, handOvers }: WasteYear) {
  return handOvers.map(({ operator, name, licenseNo, method, quantity }) => {
    const [provinceCode, cityCode, countyCode] = levelsOf(operator.area)
    return { wasteName, wasteCode, unit, licenseNo, unitName: name, provinceCode, cityCode, countyCode, disposalNumber: quantity, disposalTyoe: method, linkMan: operator.contact, linkManPhone: operator.phone }
  })
}

/** The lines of one waste, whose id begins with that of its declaration. */
function ofWaste(lines: (year: WasteYear) => object[]) {
  return (call: Call) => {
    const [pkId, position] = String(call.body.areportId).split('-')
    const year = wasteYearsOf(call.db, reportNamed(declarations(call.db), call, pkId))[Number(position) - 1] ?? refuse('没有找到该废物')
    return lines(year).filter(line => matches(line as { dataType?: string }, call.body, 'dataType'))
  }
}

function detail(rows: typeof declarations, [main, wastes, treats, trans]: string[]) {
  return (call: Call) => {
    const report = reportNamed(rows(call.db), call, call.params.pkId)
    const years = wasteYearsOf(call.db, report)
    return {
      [main]: report,
      [wastes]: years.map((year, index) => wasteLine(report, year, index)),
      [treats]: years.flatMap(treatLines),
      [trans]: years.flatMap(transLines),
    }
  }
}

/** What an enterprise has produced each year, by its yearly declarations. */
function sums({ db, body }: Call) {
  return declarations(db).filter(row => row.enterid === body.companyCode && row.declarationType === '1' && row.declarationStatus !== '0').map((report) => {
    const sum = (inBarrels: boolean) => add(...wasteYearsOf(db, report).filter(({ waste }) => (waste.unit === barrels) === inBarrels).map(({ produced }) => produced))
    return { year: report.year, sumcsld: sum(false), sumcslt: sum(true) }
  })
}

/** The content of a declaration: each waste, and where it was stored, treated or sent. */
export const declarationLineRoutes: RouteGroup = (business) => {
  business.get('/basAreportMain/getbasAreportMain/:pkId', detail(declarations, ['basAreportMain', 'basHgenAreportList', 'basHgenAtreatList', 'basHgenAtransList']))
  business.get('/basMedicalMain/getbasMedicalMain/:pkId', detail(medicalDeclarations, ['basMedicalMain', 'basMedicalWasteList', 'basMedicalAtreatList', 'basMedicalAtransList']))
  business.post('/basAreportMain/sumAreportMani', sums)
  business.post('/basHgenAreport/wasteList', (call) => {
    const report = reportNamed(declarations(call.db), call, call.body.refId)
    return wasteYearsOf(call.db, report).map((year, index) => wasteLine(report, year, index))
  })
  business.post('/basHgenAtreat/list', ofWaste(treatLines))
  business.post('/basHgenAtrans/list', ofWaste(transLines))
}

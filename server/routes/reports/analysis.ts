import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { Movement } from '../ledgers/movements'
import { levelsOf } from '../../../src/records/areas'
import { add, multiply, round, subtract } from '../../../src/records/quantities'
import { isWithin, subareasOf } from '../../areas'
import { codeTables } from '../../codeTables'
import { enterpriseOf } from '../../people'
import { selfDisposalFacilities } from '../ledgers/facilities'
import { movements } from '../ledgers/movements'
import { manifests } from '../manifests/manifests'
import { approvedMethods, permits } from '../plans/permits'

/** The filters of a request. Each operation has its own names for them. */
interface Filters {
  year: number
  area: string
  industry: string
  wasteType: string
  wasteCode: string
  /** A code of `czlyfs`, or "D" (disposal), "U" (utilisation) or "S" (storage) for all methods of a kind. */
  method: string
}

function filtersOf({ body }: Call): Filters {
  const firstValue = (...names: string[]) => String(names.map(name => body[name]).find(Boolean) ?? '')
  return {
    year: Number(body.year),
    area: firstValue('countyCode', 'countrycode', 'cityCode', 'citycode', 'provinceCode', 'provincecode', 'areaCode'),
    industry: firstValue('industry', 'hyfl', 'hyfl1'),
    wasteType: firstValue('wasteType'),
    wasteCode: firstValue('wasteCode').trim(),
    method: firstValue('disposal', 'lyczfs', 'czlyfs'),
  }
}

/** Whether an enterprise lies in the requested area, and in the area that the authority may see: for a county, its whole city. */
function isInScope({ db, account }: Call, enterid: string | undefined, area: string) {
  const [province, city] = levelsOf(enterpriseOf(db, account.enterprise)!.area)
  const enterpriseArea = enterpriseOf(db, enterid ?? '')?.area
  return !!enterpriseArea && [city || province, area].every(outer => isWithin(enterpriseArea, outer))
}

const industryOf = (db: Database, enterid: string) => enterpriseOf(db, enterid)?.industry ?? ''

const kindsByLetter: Record<string, string> = { R: 'U', S: 'S' }
const matchesMethod = (method = '', wanted: string) => !wanted || method === wanted || (kindsByLetter[method[0]] ?? 'D') === wanted

/** The movements of all years that match the filters. `ownerOf` returns the enterprise whose area counts, by default the one that had the waste. */
function select(call: Call, { area, industry, wasteType, wasteCode, method }: Filters, ownerOf: (row: Movement) => string | undefined = row => row.enterid) {
  const { db } = call
  return movements(db).filter(row => isInScope(call, ownerOf(row), area)
    && industryOf(db, row.enterid).startsWith(industry)
    && (!wasteType || row.wastetype === wasteType)
    && row.wastecode.includes(wasteCode)
    && (row.method === undefined || matchesMethod(row.method, method)))
}

function tonnesOf(rows: Movement[], ...kinds: Movement['kind'][]) {
  return add(...rows.filter(row => !row.inBarrels && kinds.includes(row.kind)).map(({ quantity }) => quantity))
}

/** What came in and went out in a year, and what was left before and after it. */
function balance(call: Call, inflow: Movement['kind'], ownOutflow: Movement['kind'], otherOutflows: Movement['kind'][] = []) {
  const filters = filtersOf(call)
  const rows = select(call, filters)
  const rowsOfYear = rows.filter(({ year }) => year === filters.year)
  const stockAfter = (untilYear: number) => {
    const rowsUntil = rows.filter(({ year }) => year <= untilYear)
    return subtract(tonnesOf(rowsUntil, inflow), tonnesOf(rowsUntil, ownOutflow, ...otherOutflows))
  }
  return {
    came: tonnesOf(rowsOfYear, inflow),
    ylzcl: stockAfter(filters.year - 1),
    zlycz: tonnesOf(rowsOfYear, ownOutflow),
    wwlycz: tonnesOf(rowsOfYear, ...otherOutflows),
    ljzcl: stockAfter(filters.year),
  }
}

function ofProducers(call: Call) {
  const { came: csl, ...rest } = balance(call, 'arisen', 'selfTreated', ['handedOver'])
  return { csl, ...rest }
}

function ofOperators(call: Call) {
  const { came: jsl, ...rest } = balance(call, 'received', 'processed')
  return { jsl, ...rest }
}

/** The areas one level below the requested one, each with the request's other filters. */
function byArea(call: Call) {
  const filters = filtersOf(call)
  const area = filters.area || enterpriseOf(call.db, call.account.enterprise)!.area
  return subareasOf(area).map(({ value, label }) => ({ name: label, filters: { ...filters, area: value } }))
}

const inYear = (rows: Movement[], { year }: Filters) => rows.filter(row => row.year === year)

export function comparedAreas(call: Call) {
  return byArea(call).map(({ name, filters }) => {
    const rows = inYear(select(call, filters), filters)
    return { areaName: name, yieldNum: tonnesOf(rows, 'arisen'), atreatUtilizeNum: tonnesOf(rows, 'selfTreated', 'handedOver') }
  })
}

/** What the permits of an area allow in a year. */
function approved(call: Call, { year, area, industry, method }: Filters) {
  const { db } = call
  const valid = permits(db)
    .filter(({ isEnable, validBeginDate, validEndDate }) => isEnable === '1' && Number.parseInt(validBeginDate) <= year && year <= Number.parseInt(validEndDate))
    .filter(({ enterId }) => isInScope(call, enterId, area) && industryOf(db, enterId).startsWith(industry))
  return approvedMethods(db).filter(row => valid.some(({ id }) => id === row.cerbaseid) && matchesMethod(row.method, method))
}

/** The approved scale and what operators really processed, each with its share of that scale. */
function scales(call: Call) {
  const filters = filtersOf(call)
  const processed = inYear(select(call, filters), filters).filter(({ kind }) => kind === 'processed')
  const allowed = approved(call, filters)
  const pair = (unit: 'T' | 'C') => [
    add(...allowed.filter(({ measureunit }) => measureunit === unit).map(({ num }) => num)),
    add(...processed.filter(({ inBarrels }) => inBarrels === (unit === 'C')).map(({ quantity }) => quantity)),
  ]
  const [tonnes, barrels] = [pair('T'), pair('C')]
  const share = ([scale]: number[], quantity: number) => scale ? `${round(100 * quantity / scale, 2)}%` : '–'
  return [0, 1].map(row => ({ hzd: tonnes[row], hzb: share(tonnes, tonnes[row]), hzt: barrels[row], hzbt: share(barrels, barrels[row]) }))
}

const inTenThousands = (tonnes: number) => multiply(tonnes, '0.0001')

function producersByArea(call: Call) {
  return byArea(call).map(({ name, filters }) => {
    const arisen = inYear(select(call, filters), filters).filter(({ kind }) => kind === 'arisen')
    const enterprises = new Set(arisen.map(({ enterid }) => enterid))
    const own = selfDisposalFacilities(call.db).filter(({ enterid }) => enterprises.has(enterid))
    return {
      areaName: name,
      yieldNum: inTenThousands(tonnesOf(arisen, 'arisen')),
      enterNum: enterprises.size,
      disNum: new Set(own.map(({ enterid }) => enterid)).size,
      scaleNum: add(...own.map(({ facilityAbility }) => facilityAbility)),
    }
  })
}

function transfersByArea(call: Call) {
  return byArea(call).map(({ name, filters }) => ({
    mc: name,
    inNum: inTenThousands(tonnesOf(inYear(select(call, filters, ({ receiver }) => receiver), filters), 'handedOver')),
    outNum: inTenThousands(tonnesOf(inYear(select(call, filters), filters), 'handedOver')),
  }))
}

function operatorsByArea(call: Call) {
  return byArea(call).flatMap(({ name, filters }) => {
    const allowed = approved(call, filters)
    const processed = inYear(select(call, filters), filters).filter(({ kind }) => kind === 'processed')
    return Object.entries(codeTables.czlyfs).flatMap(([code, label]) => {
      const permitted = allowed.filter(({ method }) => method === code)
      const done = processed.filter(({ method }) => method === code)
      const enterprises = new Set([...permitted.map(({ enterId }) => enterId), ...done.map(({ enterid }) => enterid)])
      return enterprises.size
        ? { areaName: name, disposalmethod: label.split(/[（，]/)[0], enterNum: enterprises.size, checkNum: add(...permitted.map(({ num }) => num)), num: tonnesOf(done, 'processed') }
        : []
    })
  })
}

function manifestCount(call: Call) {
  const { year, area, industry, wasteType, wasteCode, method } = filtersOf(call)
  return {
    num: manifests(call.db).filter(({ status, enterid, createDate, wasteList }) => status !== '7'
      && Number.parseInt(createDate) === year
      && isInScope(call, enterid, area)
      && industryOf(call.db, enterid).startsWith(industry)
      && wasteList.some(line => (!wasteType || line.wastetype === wasteType) && line.wastecode.includes(wasteCode) && matchesMethod(String(line.disposal), method))).length,
  }
}

/** Yearly figures for authorities. */
export const analysisRoutes: RouteGroup = (business) => {
  business.post('/analysisSummaryController/selectAs', ofProducers)
  business.post('/analysisSummaryController/selectHw', ofOperators)
  business.post('/analysisSummaryController/selectRow', comparedAreas)
  business.post('/analysisSummaryController/selectPie', scales)
  business.post('/analysisSummaryController/queryCfInfoList', producersByArea)
  business.post('/analysisSummaryController/queryManifestInfoList', transfersByArea)
  business.post('/analysisSummaryController/jyUtilizeInfoQuery', operatorsByArea)
  business.post('/tBasTranManifest/getTranManifestNum', manifestCount)
}

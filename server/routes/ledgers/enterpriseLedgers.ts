import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import { add, unitName } from '../../../src/records/quantities'
import { codeTables } from '../../codeTables'
import { enterpriseOf } from '../../people'
import { barrels, visibleRows } from '../../rows'
import { acceptedWastes, isHandedOver, manifests } from '../manifests/manifests'
import { isOperator, permitOf } from '../plans/permits'
import { clearings } from './clearings'
import { ledger, stock } from './ledger'
import { outbounds } from './ledgerSeed'
import { medicalLedger } from './medicalLedger'
import { ownClearings } from './ownClearings'
import { inbounds, treatments } from './received'
import { withdrawals } from './stock'

/** A row of a ledger, as regulators read it. */
export interface LedgerRow {
  enterid: string
  wastename: string
  wastecode: string
  wastetype: string
  unit?: string
  [field: string]: unknown
}

/** Fields that have another name in requests than in rows. */
const rowFields: Record<string, string> = { dwmc: 'enterName', wasteType: 'wastetype', data_source: 'dataSource', disposalmethod: 'disposal' }

/** These fields must match exactly; in the others, part of the text is enough. */
const exactFields = ['directory', 'status', 'wastetype', 'dataSource', 'storagelocation', 'disposal', 'sysSource', 'stype']

/** Request fields that don't filter by a field of the rows: they name the user's role or the ledger, or are handled elsewhere. */
const ignoredFields = ['accountBoundManage', 'roleFlag', 'areaCode', 'accountType', 'derectory', 'formtype', 'cleanDirectory', 'startdate', 'enddate', 'startDate', 'endDate']

/** The rows that match the requested area, period and fields, the newest first. */
function select<T extends LedgerRow>(call: Call, rows: T[], time: 'intime' | 'outtime') {
  const { startdate, enddate, startDate = startdate, endDate = enddate, ...body } = call.body
  const filters = Object.entries(body).filter(([field, value]) => value && !ignoredFields.includes(field))
  const dayOf = (row: T) => String(row[time]).slice(0, 10)
  return visibleRows(rows, call)
    .filter(row => (!startDate || dayOf(row) >= startDate) && (!endDate || dayOf(row) <= endDate))
    .filter(row => filters.every(([field, value]) => matchesFilter(row, rowFields[field] ?? field, String(value).trim())))
    .sort((a, b) => String(b[time]).localeCompare(String(a[time])))
}

function matchesFilter(row: LedgerRow, field: string, value: string) {
  const rowValue = String(row[field] ?? '')
  return exactFields.includes(field) ? rowValue === value : rowValue.includes(value)
}

function sumOf(rows: LedgerRow[], label: string, field: string) {
  const total = (inBarrels: boolean) => add(...rows.filter(({ unit }) => (unit === barrels) === inBarrels).map(row => String(row[field])))
  return `${label}：${total(false)}吨，${total(true)}桶`
}

/** All waste of producers: cleared as it arises, put into storage (`directory` "3"), or medical ("4"). */
export function produced(call: Call) {
  const { db, body } = call
  const cleared = clearings(db).map(row => ({ ...row }))
  const stored = ledger(db).filter(({ enterid }) => !isOperator(db, enterid)).map(row => ({ ...row, directory: '3' }))
  const medical = medicalLedger(db).map(row => ({ ...row, enterName: enterpriseOf(db, row.enterid)!.name, directory: '4' }))
  return select(call, body.cleanDirectory ? cleared : [...cleared, ...stored, ...medical], 'intime')
}

export function producersInbounds(call: Call) {
  const { db } = call
  return select(call, ledger(db)
    .filter(({ enterid }) => !isOperator(db, enterid))
    .map(row => ({ ...row, dataSource: '0', batchnumberOut: outboundBatchNumbers(db, row.id) })), 'intime')
}

/** Regulators read the ledgers of their area. */
const entriesFor = (call: Call) => call.account.authority ? producersInbounds(call) : stock(call)

function totals(call: Call) {
  const rows = entriesFor(call)
  const inBarrels = rows.filter(({ unit }) => unit === barrels)
  const inTonnes = rows.filter(({ unit }) => unit !== barrels)
  const sums = (field: 'inboundnum' | 'surplus') => `${add(...inTonnes.map(row => row[field]))}吨，${add(...inBarrels.map(row => row[field]))}桶`
  return `入库量：${sums('inboundnum')}；库存量：${sums('surplus')}`
}

const outboundBatchNumber = (id: string) => `CK${id}`

function outboundBatchNumbers(db: Database, entryId: string) {
  return [
    ...outbounds(db).filter(({ wasteResult }) => wasteResult.some(({ id }) => id === entryId)).map(({ id }) => outboundBatchNumber(id)),
    ...withdrawals(db).flatMap(({ entryId: id, manifest }) => id === entryId && manifest ? outboundBatchNumber(manifest.id) : []),
  ].join()
}

/** What enterprises utilised or disposed of on their own. */
export function disposals(db: Database): LedgerRow[] {
  return outbounds(db).flatMap(({ id, outtime, storagelocation, wasteResult }) => wasteResult.map(row => ({
    ...row,
    outtime,
    outboundnum: row.outNum,
    batchnumber: outboundBatchNumber(id),
    batchnumberIn: row.batchnumber,
    storagelocation,
    storagename: codeTables.czlyfs[storagelocation],
  })))
}

/** What enterprises handed over, one row for each waste. */
export function handOvers(db: Database): LedgerRow[] {
  return manifests(db).filter(isHandedOver).flatMap(({ id, enterid, cunitname, jenterid, ltime, paperno, dataSource, wasteList }) => acceptedWastes(wasteList).map(line => ({
    enterid,
    enterName: cunitname,
    wastename: line.wastename,
    wastecode: line.wastecode,
    wastetype: String(line.wastetype),
    unit: String(line.unit),
    outtime: ltime,
    outboundnum: line.outnum,
    receiver: jenterid,
    disposal: line.disposal,
    entryIds: line.wasteChildren.map(({ accountId }) => accountId),
    batchnumber: outboundBatchNumber(id),
    batchnumberIn: line.wasteChildren.map(({ batchnumber }) => batchnumber).join(),
    tranManifest: paperno,
    dataSource,
  })))
}

export function producersOutbounds(call: Call) {
  const { db, body } = call
  const rows = body.derectory === '1' ? handOvers(db) : disposals(db)
  return select(call, rows.filter(({ enterid }) => !isOperator(db, enterid)), 'outtime')
}

export const operatorsInbounds = (call: Call) => select(call, inbounds(call.db).map(withOperator), 'intime')

const withOperator = (row: LedgerRow): LedgerRow => ({ ...row, junitname: row.enterName })

/** What operators received and have treated since. */
function treated(db: Database): LedgerRow[] {
  return inbounds(db).flatMap((row) => {
    const treatment = treatments(db).find(({ receivedId }) => receivedId === row.id)
    return treatment ? { ...row, outtime: treatment.outtime, outboundnum: treatment.quantity, inbatchnumber: row.batchnumber, batchnumber: `CZ${row.id}`, disposalmethod: codeTables.czlyfs[String(row.disposal)] } : []
  })
}

/** What operators treated (form type "1"), or else the waste of their own that they handed over. */
export function operatorsOutbounds(call: Call) {
  const { db, body } = call
  const ownDisposals = disposals(db).map(row => ({ ...row, inbatchnumber: row.batchnumberIn, disposal: row.storagelocation, disposalmethod: row.storagename, sysSource: '3' }))
  const ownHandOvers = handOvers(db).map(row => ({ ...row, inbatchnumber: row.batchnumberIn, sysSource: '3', status: '1' }))
  const rows = body.formtype === '1' ? [...treated(db), ...ownDisposals] : ownHandOvers
  return select(call, rows
    .filter(({ enterid }) => isOperator(db, enterid))
    .map(row => ({ ...withOperator(row), xkzbh: permitOf(db, row.enterid)!.licenseNo })), 'outtime')
}

/** What operators treated, each as one line of text for their production log. */
function production(call: Call) {
  return select(call, treated(call.db).map((row): LedgerRow => ({ ...row, entername: row.enterName })), 'outtime')
    .map(({ id, entername, wastename, wastecode, disposalmethod, outboundnum, unit, outtime }) => ({
      id,
      entername,
      remark: Object.entries({
        废物名称: wastename,
        废物代码: wastecode,
        利用处置方式: String(disposalmethod).replaceAll(',', '，'),
        利用处置量: `${outboundnum}${unitName(unit)}`,
        利用处置时间: outtime,
      }).map(pair => pair.join(':')).join(),
    }))
}

export const enterpriseLedgerRoutes: RouteGroup = (business, mobile) => {
  business.list('/basProduceDirectory/producePage', call => call.account.authority ? produced(call) : ownClearings(call))
  business.post('/basProduceDirectory/queryProduceList/1', call => sumOf(produced(call), '产生量', 'inboundnum'))
  business.post('/basProduceDirectory/queryProduceList/2', call => sumOf(produced(call), '自处置/转移量', 'inboundnum'))

  business.list('/accountInbound', entriesFor)
  business.post('/accountInbound/queryAccountInboundList', totals)

  business.list('/accountOutbound', producersOutbounds)
  business.post('/accountOutbound/queryOutboundList', call => sumOf(producersOutbounds(call), '出库量', 'outboundnum'))

  business.list('/tBussInoutaccount', operatorsInbounds)
  business.post('/tBussInoutaccount/querybussAccountList', call => sumOf(operatorsInbounds(call), '入库量', 'receivednum'))

  business.list('/bussUseDisposalAccount', operatorsOutbounds)
  business.post('/bussUseDisposalAccount/queryAccountOutboundList', call => sumOf(operatorsOutbounds(call), '出库量', 'outboundnum'))
  mobile.list('/bussUseDisposalAccount/page1', production)
}

import type { Warehouse } from '../../../src/records/warehouse'
import type { Database } from '../../db'
import type { TransferPlan } from '../plans/plans'
import type { StoredLine, StoredManifest } from './manifests'
import { dateTimePattern } from '../../../src/records/dates'
import { lineFields } from '../../../src/records/plan'
import { receivingWarehouseFields, shippingWarehouseFields } from '../../../src/records/warehouse'
import { barrels } from '../../rows'
import { batteriesHandedOver } from '../batteries/batterySeed'
import { clearedByManifest, storedClearings } from '../ledgers/clearingSeed'
import { entryHandedOver, sludgeOfMonth } from '../ledgers/ledgerSeed'
import { medicalEntryFor } from '../ledgers/medicalSeed'
import { warehouses } from '../ledgers/warehouses'
import { rags } from '../ledgers/wastes'
import { planNumber, plans, planWastes } from '../plans/plans'
import { approvedRequests, requestWastes } from '../plans/requests'
import { drivers } from '../transport/transport'
import { carrierBlock, crewBlock, planBlock } from './manifestBlocks'
import { nationalNumber, provincialNumber } from './manifestNumbers'

interface SeedRow {
  plan: string
  /** Wastes of the plan, with their quantities. */
  wastes: Record<string, string>
  status: string
  daysAgo: number
  dataSource?: string
  driver?: string
  /** Only set if reports to the national platform are missing: the `sendstatus` of the last one that arrived, "" for none. */
  reported?: string
  more?: Partial<StoredManifest>
  /** Returns the manifest's fields for the remote warehouse that ships or receives the waste. */
  warehouse?: (warehouse: Warehouse) => object
}

/** Some tests count the manifests of the drivers D3101 and D3102. */
const seedRows: SeedRow[] = [
  { plan: '1001', wastes: { 废矿物油: '1.2', 废切削液: '0.8' }, status: '0', daysAgo: 0 },
  { plan: '1001', wastes: { 废活性炭: '0.4' }, status: '0', daysAgo: 1, reported: '' },
  { plan: '1001', wastes: { 废矿物油: '0.75', 废油漆桶: '20' }, status: '1', daysAgo: 2 },
  { plan: '1004', wastes: { 废液压油: '8' }, status: '1', daysAgo: 3, driver: 'D3102' },
  { plan: '1001', wastes: { 废矿物油: '1.5' }, status: '2', daysAgo: 4 },
  { plan: '1001', wastes: { 废液压油: '5' }, status: '2', daysAgo: 5, driver: 'D3102', reported: '0' },
  { plan: '1001', wastes: { 废切削液: '2.1', [rags]: '0.35' }, status: '3', daysAgo: 1 },
  { plan: '1004', wastes: { 废矿物油: '3.6' }, status: '3', daysAgo: 1 },
  { plan: '1001', wastes: { 废矿物油: '2.4', 废油漆桶: '36' }, status: '4', daysAgo: 3 },
  { plan: '1001', wastes: { 废活性炭: '0.9' }, status: '4', daysAgo: 6, driver: 'D3102', reported: '5' },
  { plan: '1001', wastes: { 废切削液: '1.35', 废液压油: '6' }, status: '5', daysAgo: 2 },
  { plan: '1002', wastes: { 废酸洗液: '3.2' }, status: '5', daysAgo: 30, reported: '2' },
  { plan: '1004', wastes: { 废酸洗液: '2.8' }, status: '6', daysAgo: 41, driver: 'D3102' },
  { plan: '1001', wastes: { 废活性炭: '0.5' }, status: '7', daysAgo: 20, more: { driverRefuse: '1', auditRemark: '包装桶破损，液体渗漏' } },
  { plan: '1001', wastes: { 废矿物油: '1' }, status: '7', daysAgo: 27 },
  { plan: '1001', wastes: { 废切削液: '0.6' }, status: '1', daysAgo: 2, dataSource: '1' },
  { plan: '1001', wastes: { 废矿物油: '0.3' }, status: '5', daysAgo: 15, dataSource: '1' },
  { plan: '1101', wastes: { 电镀污泥: '3.5' }, status: '0', daysAgo: 0 },
  { plan: '1101', wastes: { 含铬废液: '1.6' }, status: '4', daysAgo: 2 },
  { plan: '2001', wastes: { 焚烧飞灰: '18.4' }, status: '1', daysAgo: 2 },
  { plan: '4001', wastes: { 感染性废物: '0.086' }, status: '0', daysAgo: 0, dataSource: '6' },
  { plan: '4001', wastes: { 损伤性废物: '0.012' }, status: '0', daysAgo: 0, dataSource: '6' },
  { plan: '4001', wastes: { 感染性废物: '0.094' }, status: '4', daysAgo: 1, dataSource: '6' },
  { plan: '5001', wastes: { 废铅蓄电池: '2.75' }, status: '1', daysAgo: 1, dataSource: '2' },
  { plan: '5001', wastes: { 废铅蓄电池: '4.2' }, status: '5', daysAgo: 12, dataSource: '2' },
  { plan: '5002', wastes: { 废铅蓄电池: '6.1' }, status: '1', daysAgo: 3, dataSource: '2' },
  { plan: '5003', wastes: { 废铅蓄电池: '0.62' }, status: '5', daysAgo: 26, dataSource: '2' },
  { plan: '4001', wastes: { 药物性废物: '0.0045' }, status: '1', daysAgo: 1, dataSource: '6' },
]

/** What other producers hand over month by month, so that periods can be compared. */
const everyMonth: SeedRow[] = Array.from({ length: 14 }, (_, month) => month).flatMap((month): SeedRow[] => [
  { plan: '1201', wastes: { 含油污泥: sludgeOfMonth(month) }, status: '5', daysAgo: 10 + 30 * month, driver: 'D3201' },
  { plan: '1202', wastes: { 涂料废渣: String(1.2 + month % 3), 废清洗溶剂: '0.85' }, status: '5', daysAgo: 17 + 30 * month, driver: 'D3201' },
  { plan: '1203', wastes: { 抗生素菌渣: String(15 + month % 5) }, status: '5', daysAgo: 24 + 30 * month, driver: 'D3201' },
  ...month === 1 ? [{ plan: '2001', wastes: { 焚烧飞灰: '19.2' }, status: '5', daysAgo: 44, driver: 'D3201' }] : [],
])

/** Only one edition has remote warehouses. */
const fromAndToWarehouses: SeedRow[] = [
  { plan: '6001', wastes: { 废油漆桶: '80' }, status: '1', daysAgo: 2, dataSource: '8', warehouse: shippingWarehouseFields },
  { plan: '6002', wastes: { 废活性炭: '1.2' }, status: '4', daysAgo: 2, dataSource: '8', warehouse: shippingWarehouseFields },
  { plan: '1001', wastes: { 废矿物油: '1.1' }, status: '4', daysAgo: 2, warehouse: receivingWarehouseFields },
]

/** Abandoned waste without a producer, for which an authority files the manifest. */
const abandonedWaste: Partial<StoredManifest> = {
  enterid: '',
  cunitname: '东湖区废弃厂房（无主废物）',
  cunitAddress: '青岚省甲城市东湖区旧厂街3号',
  clinkman: '沈洁',
  clinkmantel: '13900080003',
  planno: undefined,
  resPlanNo: undefined,
  manageId: undefined,
}

const substitutes: SeedRow[] = [
  { plan: '1001', wastes: { 废矿物油: '0.6' }, status: '0', daysAgo: 0, dataSource: '4', more: abandonedWaste },
  { plan: '1001', wastes: { 废活性炭: '1.8' }, status: '1', daysAgo: 1, dataSource: '4', driver: 'D3102', more: abandonedWaste },
]

export function manifestSeed(db: Database): StoredManifest[] {
  return [...seedRows, ...db.edition === 'belmar' ? [...fromAndToWarehouses, ...substitutes] : [], ...everyMonth]
    .map((row, index) => manifest(db, row, String(20001 + index)))
    .sort((a, b) => b.createDate.localeCompare(a.createDate))
}

/** The `sendstatus` of each status, when all steps are reported. */
const reportedAt = ['0', '0', '1', '5', '2', '3', '2', '1']

function manifest(db: Database, row: SeedRow, id: string): StoredManifest {
  const planNo = planNumber(row.plan)
  const plan = [...approvedRequests(db), ...plans(db)].find(plan => plan.planNo === planNo)!
  const times = timesOf(db, row)
  const numberParts = { id, countrycode: plan.countyCode }
  const paperno = provincialNumber(numberParts)
  const driver = drivers(db).find(({ driverid }) => driverid === (row.driver ?? 'D3101'))!
  return {
    id,
    pkId: id,
    paperno,
    resPaperno: row.reported === '' ? null : nationalNumber(numberParts),
    systemSource: 'APP',
    dataSource: row.dataSource ?? '0',
    tranManifestType: plan.tranType,
    status: row.status,
    sendstatus: row.reported === undefined ? reportedAt[Number(row.status)] : row.reported || '0',
    driverRefuse: null,
    ...planBlock(plan),
    ...carrierBlock(db, driver.enterid),
    ...Number(row.status) > 0 ? crewBlock(db, driver) : {},
    ...times,
    ...row.warehouse?.(warehouses(db)[0]),
    ...row.more,
    wasteList: Object.keys(row.wastes).map((name, index) => line(db, row, plan, name, { manifestId: id, paperno, pkId: `${id}${index + 1}` })),
  }
}

const stepTimes = ['createDate', 'ytime', 'ltime', 'starttime', 'arrivetime', 'jtime'] as const

/** Recent manifests took their last step half an hour ago, or were finished just now; older ones the day after they were filed. */
function timesOf({ seededAt }: Database, { status, daysAgo }: SeedRow) {
  const first = seededAt.subtract(daysAgo, 'day').subtract(2, 'hour')
  const last = daysAgo > 3 ? first.add(1, 'day') : seededAt.subtract(status === '5' ? 0 : 30, 'minute')
  const lastStep = { 6: 5, 7: 2 }[status] ?? Number(status)
  return Object.fromEntries(stepTimes.slice(0, lastStep + 1).map((field, step) =>
    [field, first.add(last.diff(first) * step / (lastStep || 1), 'millisecond').format(dateTimePattern)])) as { createDate: string, starttime?: string }
}

function line(db: Database, { status, wastes, dataSource }: SeedRow, { enterId, tranType, planNo }: TransferPlan, name: string, keys: { manifestId: string, paperno: string, pkId: string }): StoredLine {
  const planned = (tranType === '2' ? requestWastes : planWastes)(db).find(row => row.planNo === planNo && row.wasteName === name)!
  const outnum = wastes[name]
  const packagenumber = planned.unit === barrels ? outnum : String(Math.ceil(Number(outnum)))
  return {
    ...keys,
    id: keys.pkId,
    ...lineFields({ ...planned, surplusNumber: planned.outNum }),
    ...dataSource !== '4' && { planwasteid: dataSource === '6' ? planned.id : planned.pkId },
    waste: planned.waste,
    physical: planned.physical,
    unit: planned.unit,
    outnum,
    containertype: '1',
    packagenumber,
    wasteChildren: Number(status) > 1 || dataSource === '6' ? [{ pkId: `${keys.pkId}01`, outNumber: outnum, ...batchOf(db, enterId, name, outnum, packagenumber, dataSource) }] : [],
    ...status === '5' && receptionFields(name, outnum, packagenumber, planned.disposalMethod),
  }
}

function receptionFields(selfwastename: string, receptionmass: string, packnum: string, disposaltype: string) {
  return { receptionopinion: '0', receptionaim: '1', receptionmass, discrepancies: '1', disposaltype, packtype: '1', packnum, selfwastename }
}

/** How to find the ledger entry from which a manifest took its waste, by `dataSource`. */
const origins: Record<string, typeof entryHandedOver> = {
  1: db => storedClearings(db).find(({ id }) => id === clearedByManifest),
  2: (db, enterId, _, quantity) => batteriesHandedOver(db, enterId, quantity),
  6: medicalEntryFor,
}

/** The batch from which a line was taken: an entry of the ledger, or else a made-up one from last year. */
function batchOf(db: Database, enterId: string, name: string, quantity: string, packagenum: string, dataSource = '0') {
  const entry = (origins[dataSource] ?? entryHandedOver)(db, enterId, name, quantity)
  return entry
    ? { accountId: entry.id, batchnumber: entry.batchnumber, packagenum: entry.packagenum, ewmwb: entry.ewmwb }
    : { accountId: `${enterId}${name}`, batchnumber: `RK${db.seededAt.subtract(1, 'year').format('YYYYMMDD')}09${packagenum.padStart(3, '0')}`, packagenum, ewmwb: '' }
}

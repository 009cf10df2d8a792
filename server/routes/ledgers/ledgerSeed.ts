import type { Dayjs } from 'dayjs'
import type { Database } from '../../db'
import type { Outbound, StoredEntry } from './ledger'
import dayjs from 'dayjs'
import { dateTimePattern } from '../../../src/records/dates'
import { wasteFields } from '../../../src/records/waste'
import { table } from '../../db'
import { enterpriseOf } from '../../people'
import { barrels } from '../../rows'
import { canAccept, productionFacilities, selfDisposalFacilities, storeFacilities } from './facilities'
import { rags, wasteCatalogue } from './wastes'

interface SeedRow {
  enterid: string
  wastename: string
  inboundnum: string
  daysAgo: number
  /** The quantity that its enterprise disposed of on its own, and the one that left with a manifest. */
  disposed?: string
  handedOver?: string
  /** Without a label, the operator can still correct the package count on reception. */
  unlabelled?: boolean
}

const seedRows: SeedRow[] = [
  { enterid: 'E1001', wastename: '废矿物油', inboundnum: '1.25', daysAgo: 1 },
  { enterid: 'E1001', wastename: '废切削液', inboundnum: '0.8', daysAgo: 2 },
  { enterid: 'E1001', wastename: rags, inboundnum: '0.126', daysAgo: 4 },
  { enterid: 'E1001', wastename: '废矿物油', inboundnum: '0.75', daysAgo: 9, unlabelled: true },
  { enterid: 'E1001', wastename: '废油漆桶', inboundnum: '36', daysAgo: 12 },
  { enterid: 'E1001', wastename: '废活性炭', inboundnum: '0.4', daysAgo: 17 },
  { enterid: 'E1001', wastename: '废切削液', inboundnum: '1.1', disposed: '0.75', daysAgo: 23 },
  { enterid: 'E1001', wastename: '废液压油', inboundnum: '8', daysAgo: 26 },
  { enterid: 'E1001', wastename: '废酸洗液', inboundnum: '3.2', handedOver: '3.2', daysAgo: 31 },
  { enterid: 'E1001', wastename: '废矿物油', inboundnum: '2', handedOver: '1.5', daysAgo: 38 },
  { enterid: 'E1001', wastename: rags, inboundnum: '0.21', daysAgo: 44, unlabelled: true },
  { enterid: 'E1001', wastename: '废活性炭', inboundnum: '0.350025', daysAgo: 52 },
  { enterid: 'E1001', wastename: '废油漆桶', inboundnum: '20', daysAgo: 58 },
  { enterid: 'E1001', wastename: '废液压油', inboundnum: '5', handedOver: '5', daysAgo: 63 },
  { enterid: 'E1001', wastename: '废酸洗液', inboundnum: '2.6', daysAgo: 71 },
  { enterid: 'E1001', wastename: '废切削液', inboundnum: '0.95', daysAgo: 80 },
  { enterid: 'E1001', wastename: '废矿物油', inboundnum: '1.8', disposed: '1.8', daysAgo: 95 },
  { enterid: 'E1002', wastename: '电镀污泥', inboundnum: '4.5', daysAgo: 3 },
  { enterid: 'E1002', wastename: '含铬废液', inboundnum: '2.2', daysAgo: 8 },
  { enterid: 'E1002', wastename: '废镀槽滤芯', inboundnum: '12', daysAgo: 15, unlabelled: true },
  { enterid: 'E1002', wastename: '电镀污泥', inboundnum: '6.1', disposed: '5', daysAgo: 40 },
  { enterid: 'E1002', wastename: '废矿物油', inboundnum: '0.3', daysAgo: 47 },
  { enterid: 'E2001', wastename: '焚烧飞灰', inboundnum: '18.4', daysAgo: 2 },
  { enterid: 'E2001', wastename: '废水处理污泥', inboundnum: '7.5', daysAgo: 11 },
  { enterid: 'E2001', wastename: '废包装桶', inboundnum: '60', daysAgo: 20 },
  { enterid: 'E2001', wastename: '焚烧飞灰', inboundnum: '21', disposed: '21', daysAgo: 45 },
  { enterid: 'E2002', wastename: '含铅废渣', inboundnum: '9.3', daysAgo: 6 },
  { enterid: 'E2002', wastename: '废矿物油', inboundnum: '0.6', daysAgo: 28 },
  { enterid: 'E6001', wastename: '废矿物油', inboundnum: '5', daysAgo: 7 },
  { enterid: 'E6001', wastename: '废活性炭', inboundnum: '1.2', daysAgo: 16 },
  { enterid: 'E6001', wastename: '废油漆桶', inboundnum: '80', daysAgo: 33 },
  { enterid: 'E1003', wastename: '废机油', inboundnum: '0.18', daysAgo: 0 },
  { enterid: 'E1003', wastename: '废铅蓄电池', inboundnum: '0.24', daysAgo: 13 },
  { enterid: 'E1004', wastename: '涂料废渣', inboundnum: '1.65', daysAgo: 0 },
  { enterid: 'E1004', wastename: '废清洗溶剂', inboundnum: '0.92', daysAgo: 9 },
  { enterid: 'E1005', wastename: '浮选药剂包装桶', inboundnum: '44', daysAgo: 5 },
  { enterid: 'E1007', wastename: '含油污泥', inboundnum: '12.6', daysAgo: 0 },
  { enterid: 'E1007', wastename: '废催化剂', inboundnum: '3.85', daysAgo: 21 },
  { enterid: 'E1008', wastename: '废脱硝催化剂', inboundnum: '28', daysAgo: 36 },
  { enterid: 'E1009', wastename: '油漆漆渣', inboundnum: '2.1', daysAgo: 7 },
  { enterid: 'E1010', wastename: '含铜蚀刻废液', inboundnum: '5.4', daysAgo: 0 },
  { enterid: 'E1011', wastename: '含铅污泥', inboundnum: '7.7', daysAgo: 3 },
  { enterid: 'E1012', wastename: '抗生素菌渣', inboundnum: '16.5', daysAgo: 1 },
  { enterid: 'E1013', wastename: '炼钢除尘灰', inboundnum: '42', daysAgo: 2 },
]

/** The quantity that a refinery hands over in a month. It differs from month to month, because each seeded manifest finds its ledger entry by the quantity. */
export const sludgeOfMonth = (month: number) => (12.5 + month % 4 + month / 100).toFixed(2)

/** Older entries with no stock left, so that periods can be compared. */
const earlier = Array.from({ length: 14 }, (_, month) => month).flatMap((month): SeedRow[] => [
  { enterid: 'E1007', wastename: '含油污泥', inboundnum: sludgeOfMonth(month), handedOver: sludgeOfMonth(month), daysAgo: 13 + 30 * month },
  ...month > 3
    ? [
        { enterid: 'E1001', wastename: '废切削液', inboundnum: `0.${4 + month % 3}`, disposed: `0.${4 + month % 3}`, daysAgo: 12 + 30 * month },
        { enterid: 'E2001', wastename: '焚烧飞灰', inboundnum: String(17 + month % 3), disposed: String(17 + month % 3), daysAgo: 12 + 30 * month },
      ]
    : [],
])

seedRows.push(...earlier)

/** The numbers that an entry gets when it is recorded. */
export function numbersOf(id: string, wastecode: string, day: Dayjs) {
  const date = day.format('YYYYMMDD')
  return {
    id,
    xtbh: id,
    batchnumber: `RK${date}${id}`,
    szsbm: `${wastecode.replaceAll('-', '')}${date}${id}`,
    ewmwb: labelOf(id),
  }
}

export const labelOf = (entryId: string) => `EWM${entryId}`

/** The initial entries of the ledger. They never change; the ledger works on a copy. */
export const entrySeed = table((db): StoredEntry[] => {
  return seedRows.map(({ enterid, wastename, inboundnum, daysAgo, unlabelled }, index) => {
    const waste = wasteCatalogue.find(row => row.enterid === enterid && row.wasteName === wastename)!
    const isSuitable = (row: { enterid: string, wasteCodes?: string[] }) => row.enterid === enterid && canAccept(row, waste.wasteCode)
    const store = storeFacilities(db).find(isSuitable)!
    const { facilityName, facilityNo } = productionFacilities(db).find(isSuitable)!
    const { contact } = enterpriseOf(db, enterid)!
    const time = daysAgo ? db.seededAt.subtract(daysAgo, 'day').hour(8 + index % 9).minute(index * 7 % 60).second(0) : db.seededAt
    return {
      ...numbersOf(String(10001 + index), waste.wasteCode, time),
      ...unlabelled ? { szsbm: '', ewmwb: '' } : {},
      enterid,
      enterName: enterpriseOf(db, enterid)!.name,
      ...wasteFields({ ...waste, years: String(time.year()) }),
      createtime: time.subtract(40, 'minute').format(dateTimePattern),
      intime: time.format(dateTimePattern),
      inboundnum,
      packageType: waste.unit === barrels || waste.physical === 'L' ? '1' : '3',
      packagenum: waste.unit === barrels ? inboundnum : String(1 + index % 4),
      storage: store.facilityname,
      storageType: store.storagetype,
      storagelocation: store.places[index % store.places.length],
      facilityName,
      facilityNo,
      sendee: '何仓',
      leader: contact,
      transportPerson: '罗运',
      sourceData: 'APP',
    }
  })
})

/** The entry from which a quantity was handed over. */
export function entryHandedOver(db: Database, enterid: string, wastename: string, quantity: string): Pick<StoredEntry, 'id' | 'batchnumber' | 'packagenum' | 'ewmwb'> | undefined {
  return entrySeed(db).find((_, index) => {
    const row = seedRows[index]
    return row.enterid === enterid && row.wastename === wastename && row.handedOver === quantity
  })
}

/** What enterprises utilised or disposed of on their own; in the seed, ten days after it was stored. */
export const outbounds = table((db): Outbound[] => entrySeed(db).flatMap((entry, index) => {
  const { disposed } = seedRows[index]
  if (!disposed)
    return []
  const facility = selfDisposalFacilities(db).find(row => row.enterid === entry.enterid && canAccept(row, entry.wastecode))!
  const start = dayjs(entry.intime).add(10, 'day')
  return {
    id: String(11001 + index),
    enterid: entry.enterid,
    outtime: start.format(dateTimePattern),
    outEndTime: start.add(3, 'hour').format(dateTimePattern),
    storage: facility.id,
    facilityNo: facility.facilityNo,
    storagelocation: facility.facilityType,
    transportPerson: '罗运',
    outPerson: '何仓',
    disposalPerson: entry.leader,
    wasteResult: [{ ...entry, outNum: disposed, packaging: entry.packageType }],
  }
}))

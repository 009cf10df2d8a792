import type { Dayjs } from 'dayjs'
import type { World } from '../world'
import type { Outbound, StockEntry } from './ledger'
import dayjs from 'dayjs'
import { timeForm } from '../../src/records/dates'
import { subtract } from '../../src/records/quantities'
import { wasteFields } from '../../src/records/waste'
import { enterpriseOf } from '../people'
import { barrels } from '../rows'
import { productionFacilities, selfDisposalFacilities, storeFacilities, takes } from './facilities'
import { catalogue } from './wastes'

interface Stored {
  enterid: string
  wastename: string
  inboundnum: string
  daysAgo: number
  surplus?: string
  /** Without a label the package count of the entry may still change on its way. */
  unlabelled?: boolean
  /** What is missing of it left with a manifest. */
  handedOver?: boolean
}

const longName = '数控加工中心设备维护与清洗过程中产生的沾染矿物油的废抹布、废手套及吸油毡'

const stored: Stored[] = [
  { enterid: 'E1001', wastename: '废矿物油', inboundnum: '1.25', daysAgo: 1 },
  { enterid: 'E1001', wastename: '废切削液', inboundnum: '0.8', daysAgo: 2 },
  { enterid: 'E1001', wastename: longName, inboundnum: '0.126', daysAgo: 4 },
  { enterid: 'E1001', wastename: '废矿物油', inboundnum: '0.75', daysAgo: 9, unlabelled: true },
  { enterid: 'E1001', wastename: '废油漆桶', inboundnum: '36', daysAgo: 12 },
  { enterid: 'E1001', wastename: '废活性炭', inboundnum: '0.4', daysAgo: 17 },
  { enterid: 'E1001', wastename: '废切削液', inboundnum: '1.1', surplus: '0.35', daysAgo: 23 },
  { enterid: 'E1001', wastename: '废液压油', inboundnum: '8', daysAgo: 26 },
  { enterid: 'E1001', wastename: '废酸洗液', inboundnum: '3.2', surplus: '0', daysAgo: 31, handedOver: true },
  { enterid: 'E1001', wastename: '废矿物油', inboundnum: '2', surplus: '0.5', daysAgo: 38, handedOver: true },
  { enterid: 'E1001', wastename: longName, inboundnum: '0.21', daysAgo: 44, unlabelled: true },
  { enterid: 'E1001', wastename: '废活性炭', inboundnum: '0.350025', daysAgo: 52 },
  { enterid: 'E1001', wastename: '废油漆桶', inboundnum: '20', daysAgo: 58 },
  { enterid: 'E1001', wastename: '废液压油', inboundnum: '5', surplus: '0', daysAgo: 63, handedOver: true },
  { enterid: 'E1001', wastename: '废酸洗液', inboundnum: '2.6', daysAgo: 71 },
  { enterid: 'E1001', wastename: '废切削液', inboundnum: '0.95', daysAgo: 80 },
  { enterid: 'E1001', wastename: '废矿物油', inboundnum: '1.8', surplus: '0', daysAgo: 95 },
  { enterid: 'E1002', wastename: '电镀污泥', inboundnum: '4.5', daysAgo: 3 },
  { enterid: 'E1002', wastename: '含铬废液', inboundnum: '2.2', daysAgo: 8 },
  { enterid: 'E1002', wastename: '废镀槽滤芯', inboundnum: '12', daysAgo: 15, unlabelled: true },
  { enterid: 'E1002', wastename: '电镀污泥', inboundnum: '6.1', surplus: '1.1', daysAgo: 40 },
  { enterid: 'E1002', wastename: '废矿物油', inboundnum: '0.3', daysAgo: 47 },
  { enterid: 'E2001', wastename: '焚烧飞灰', inboundnum: '18.4', daysAgo: 2 },
  { enterid: 'E2001', wastename: '废水处理污泥', inboundnum: '7.5', daysAgo: 11 },
  { enterid: 'E2001', wastename: '废包装桶', inboundnum: '60', daysAgo: 20 },
  { enterid: 'E2001', wastename: '焚烧飞灰', inboundnum: '21', surplus: '0', daysAgo: 45 },
  { enterid: 'E2002', wastename: '含铅废渣', inboundnum: '9.3', daysAgo: 6 },
  { enterid: 'E2002', wastename: '废矿物油', inboundnum: '0.6', daysAgo: 28 },
  { enterid: 'E5002', wastename: '废铅蓄电池', inboundnum: '3.4', daysAgo: 5 },
  { enterid: 'E5002', wastename: '废铅蓄电池', inboundnum: '2.75', daysAgo: 19 },
  { enterid: 'E5002', wastename: '废铅蓄电池（破损）', inboundnum: '0.18', daysAgo: 22 },
  { enterid: 'E6001', wastename: '废矿物油', inboundnum: '5', daysAgo: 7 },
  { enterid: 'E6001', wastename: '废活性炭', inboundnum: '1.2', daysAgo: 16 },
  { enterid: 'E6001', wastename: '废油漆桶', inboundnum: '80', daysAgo: 33 },
]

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

export function entrySeed(world: World): StockEntry[] {
  return stored.map(({ enterid, wastename, inboundnum, daysAgo, surplus = inboundnum, unlabelled }, index) => {
    const waste = catalogue.find(row => row.enterid === enterid && row.wasteName === wastename)!
    const isHere = (row: { enterid: string, wasteCodes?: string[] }) => row.enterid === enterid && takes(row, waste.wasteCode)
    const store = storeFacilities(world).find(isHere)!
    const { facilityName, facilityNo } = productionFacilities(world).find(isHere)!
    const { contact } = enterpriseOf(world, enterid)!
    const time = world.seeded.subtract(daysAgo, 'day').hour(8 + index % 9).minute(index * 7 % 60).second(0)
    return {
      ...numbersOf(String(10001 + index), waste.wasteCode, time),
      ...unlabelled ? { szsbm: '', ewmwb: '' } : {},
      enterid,
      enterName: enterpriseOf(world, enterid)!.name,
      ...wasteFields({ ...waste, years: String(time.year()) }),
      createtime: time.subtract(40, 'minute').format(timeForm),
      intime: time.format(timeForm),
      inboundnum,
      surplus,
      status: surplus === '0' ? '3' : surplus === inboundnum ? '1' : '2',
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
}

/** What else is missing from the stock was disposed of by the enterprises themselves, ten days after it came in. */
export function outboundSeed(world: World): Outbound[] {
  return entrySeed(world).filter(({ status }, index) => status !== '1' && !stored[index].handedOver).map((entry, index) => {
    const facility = selfDisposalFacilities(world).find(row => row.enterid === entry.enterid && takes(row, entry.wastecode))!
    const start = dayjs(entry.intime).add(10, 'day')
    return {
      id: String(11001 + index),
      enterid: entry.enterid,
      outtime: start.format(timeForm),
      outEndTime: start.add(3, 'hour').format(timeForm),
      storage: facility.id,
      facilityNo: facility.facilityNo,
      storagelocation: facility.facilityType,
      transportPerson: '罗运',
      outPerson: '何仓',
      disposalPerson: entry.leader,
      wasteResult: [{ ...entry, outNum: String(subtract(entry.inboundnum, entry.surplus)), packaging: entry.packageType }],
    }
  })
}

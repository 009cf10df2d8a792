import type { Clearing as BaseClearing } from '../../../src/records/clearing'
import { dateTimePattern } from '../../../src/records/dates'
import { wasteFields } from '../../../src/records/waste'
import { table } from '../../db'
import { enterpriseOf } from '../../people'
import { canAccept, productionFacilities } from './facilities'
import { numbersOf } from './ledgerSeed'
import { idOfWaste, wasteCatalogue } from './wastes'

/** Waste that is cleared as it arises, without a stay in storage: the servers' `basProduceInbound`. */
export interface StoredClearing extends BaseClearing {
  id: string
  xtbh: string
  enterid: string
  enterName: string
  wastetype: string
  batchnumber: string
  szsbm: string
  ewmwb: string
}

/** What an enterprise utilised or disposed of itself as it arose: `basProduceOutbound`. */
export interface SelfClearing {
  id: string
  enterid: string
  produceIds: string[]
  outEndTime: string
  /** The facility's name, then its method in two fields. */
  derectory: string
  disposalNo: string
  dealWay: string
  transportPerson: string
  outPerson: string
  disposePerson: string
}

type SeedRow = [enterid: string, wastename: string, inboundnum: string, daysAgo: number]

const seedRows: SeedRow[] = [
  ['E1001', '废活性炭', '0.15', 0],
  ['E1001', '废切削液', '0.6', 3],
  ['E1001', '废切削液', '0.42', 8],
  ['E1001', '废矿物油', '0.3', 16],
  ['E1002', '含铬废液', '0.55', 1],
  ['E1007', '含油污泥', '3.2', 0],
  // More than a year, so that months can be compared.
  ...Array.from({ length: 13 }, (_, month): SeedRow => ['E1001', '废切削液', `0.${3 + month % 4}`, 38 + 30 * month]),
]

const firstId = 12001
const isDisposedOf = (index: number) => index === 2 || index > 5

/** The id of the record that left with a manifest. */
export const clearedByManifest = '12004'

export const storedClearings = table(db => seedRows.map(([enterid, wastename, inboundnum, daysAgo], index): StoredClearing => {
  const waste = wasteCatalogue.find(row => row.enterid === enterid && row.wasteName === wastename)!
  const { name: enterName, contact } = enterpriseOf(db, enterid)!
  const { facilityName, facilityNo } = productionFacilities(db).find(row => row.enterid === enterid && canAccept(row, waste.wasteCode))!
  const time = db.seededAt.subtract(daysAgo, 'day')
  return {
    ...wasteFields({ ...waste, years: String(time.year()) }),
    wasteId: idOfWaste(waste),
    ...numbersOf(String(firstId + index), waste.wasteCode, time),
    enterid,
    enterName,
    intime: time.format(dateTimePattern),
    inboundnum,
    facilityName,
    facilityNo,
    producePerson: contact,
    packaging: '1',
    packagenum: '1',
  }
}))

export const selfClearings = table(db => seedRows.flatMap(([enterid, , , daysAgo], index): SelfClearing[] => isDisposedOf(index)
  ? [{
      id: String(firstId + 100 + index),
      enterid,
      produceIds: [String(firstId + index)],
      outEndTime: db.seededAt.subtract(daysAgo, 'day').add(2, 'hour').format(dateTimePattern),
      derectory: '废油离心再生装置',
      disposalNo: 'R9',
      dealWay: 'R9',
      transportPerson: '罗运',
      outPerson: '何仓',
      disposePerson: '张三',
    }]
  : []))

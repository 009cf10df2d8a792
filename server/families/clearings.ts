import type { World } from '../world'
import type { KeptManifest } from './manifests'
import type { Stock } from './stock'
import { timeForm } from '../../src/records/dates'
import { wasteFields } from '../../src/records/waste'
import { enterpriseOf } from '../people'
import { table } from '../world'
import { productionFacilities, takes } from './facilities'
import { numbersOf } from './ledgerSeed'
import { withdrawals, withStock } from './stock'
import { catalogue } from './wastes'

/** Waste that is cleared as it arises, without a stay in storage: the servers' `basProduceInbound`. */
export interface KeptClearing {
  id: string
  xtbh: string
  enterid: string
  enterName: string
  wastename: string
  wastecode: string
  wastetype: string
  unit: string
  intime: string
  inboundnum: string
  batchnumber: string
  szsbm: string
  ewmwb: string
  facilityName: string
  facilityNo: string
  producePerson: string
  packaging: string
  packagenum: string
}

export type Clearing = KeptClearing & Stock

/** What an enterprise utilised or disposed of itself as it arose: `basProduceOutbound`. */
export interface SelfClearing {
  id: string
  enterid: string
  produceIds: string[]
  outEndTime: string
}

const arisen: [enterid: string, wastename: string, inboundnum: string, daysAgo: number][] = [
  ['E1001', '废活性炭', '0.15', 0],
  ['E1001', '废切削液', '0.6', 3],
  ['E1001', '废切削液', '0.42', 8],
  ['E1001', '废矿物油', '0.3', 16],
  ['E1002', '含铬废液', '0.55', 1],
  ['E1007', '含油污泥', '3.2', 0],
]

const disposedOf = '12003'

/** With a manifest of its own. */
export const clearedByManifest = '12004'

export const keptClearings = table(world => arisen.map(([enterid, wastename, inboundnum, daysAgo], index): KeptClearing => {
  const waste = catalogue.find(row => row.enterid === enterid && row.wasteName === wastename)!
  const { name: enterName, contact } = enterpriseOf(world, enterid)!
  const { facilityName, facilityNo } = productionFacilities(world).find(row => row.enterid === enterid && takes(row, waste.wasteCode))!
  const time = world.seeded.subtract(daysAgo, 'day')
  return {
    ...wasteFields({ ...waste, years: String(time.year()) }),
    ...numbersOf(String(12001 + index), waste.wasteCode, time),
    enterid,
    enterName,
    intime: time.format(timeForm),
    inboundnum,
    facilityName,
    facilityNo,
    producePerson: contact,
    packaging: '1',
    packagenum: '1',
  }
}))

export const selfClearings = table((world): SelfClearing[] => [
  { id: '12101', enterid: 'E1001', produceIds: [disposedOf], outEndTime: world.seeded.subtract(8, 'day').format(timeForm) },
])

/** With what is left of each, and its state: "1" still there, "3" handed over, "4" received, "6" disposed of by its enterprise. */
export function clearings(world: World, without?: KeptManifest): Clearing[] {
  const out = withdrawals(world, without)
  return withStock(world, keptClearings(world), without).map((record) => {
    const [taken] = out.filter(({ entryId }) => entryId === record.id)
    const isReceived = ['5', '6'].includes(taken?.manifest?.status ?? '')
    return { ...record, status: !taken ? '1' : !taken.manifest ? '6' : isReceived ? '4' : '3' }
  })
}

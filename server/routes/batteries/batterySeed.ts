import type { BatteryLine } from '../../../src/records/battery'
import type { Database } from '../../db'
import type { Shipment, StoredOutletBatch, StoredTransferBatch } from './batteryRecords'
import { batteryWaste, sumOf, tonnesOf } from '../../../src/records/battery'
import { dateTimePattern } from '../../../src/records/dates'
import { enterpriseOf } from '../../people'
import { permitOf } from '../plans/permits'
import { batchNumberOf, transferBatchOf } from './batteryRecords'

type Line = [band: string, model: string, kilograms: string, pieces: string, type: string, category: string, source: string]

interface SeedRow {
  outlet: string
  daysAgo: number
  lines: Line[]
  remark?: string
  /** What became of it when it was sent to the transfer point, two days later; if missing, it wasn't sent. */
  outcome?: 'sent' | 'returned' | 'accepted'
}

const seedRows: SeedRow[] = [
  { outlet: 'E5001', daysAgo: 0, lines: [['1', '6-DZM-12', '12.5', '8', '2', '1', '东湖电动车行'], ['3', '6-QW-60', '15', '3', '1', '1', '顺达汽车维修']] },
  { outlet: 'E5001', daysAgo: 2, lines: [['2', '6-QW-80', '19.6', '5', '1', '2', '顺达汽车维修']], remark: '外壳破损，已放入防漏托盘' },
  { outlet: 'E5001', daysAgo: 4, lines: [['1', '6-DZM-20', '6.8', '40', '2', '1', '东湖电动车行']], outcome: 'sent' },
  { outlet: 'E5001', daysAgo: 7, lines: [['4', '6-GFM-100', '31.25', '4', '3', '1', '东湖数据中心']], outcome: 'returned' },
  { outlet: 'E5001', daysAgo: 11, lines: [['1', '6-QW-60', '15.5', '24', '1', '1', '顺达汽车维修'], ['2', '6-DZM-12', '4.2', '30', '2', '1', '居民']], outcome: 'accepted' },
  { outlet: 'E5001', daysAgo: 32, lines: [['3', '6-QW-80', '20', '31', '1', '1', '顺达汽车维修']], outcome: 'accepted' },
  { outlet: 'E5004', daysAgo: 1, lines: [['2', '6-QW-60', '15.5', '6', '1', '1', '临海汽配城']] },
  { outlet: 'E5004', daysAgo: 5, lines: [['1', '6-QW-80', '19.6', '18', '1', '1', '临海汽配城']], outcome: 'sent' },
]

/** Batches that transfer points collected from customers themselves. */
const collectedFromCustomers: [enterId: string, customer: string, daysAgo: number, lines: Line[], wastename?: string][] = [
  ['E5005', '甲城公交集团', 3, [['3', '6-QW-80', '20', '60', '1', '1', '一分公司'], ['1', '6-QW-60', '16', '50', '1', '1', '二分公司']]],
  ['E5005', '东湖通信机房', 9, [['4', '6-GFM-100', '31.25', '32', '3', '1', '三号机房']]],
  ['E5002', '西岭汽配市场', 5, [['2', '6-QW-80', '20', '170', '1', '1', '西岭汽配市场']]],
  ['E5002', '西岭汽配市场', 19, [['1', '6-DZM-20', '6.875', '400', '2', '1', '西岭汽配市场']]],
  ['E5002', '甲城报废车拆解厂', 22, [['9', '6-QW-60', '15', '12', '1', '2', '拆解车间']], '废铅蓄电池（破损）'],
]

export const customerSeed = ['甲城公交集团', '东湖通信机房', '西岭汽配市场', '甲城报废车拆解厂']

function lineOf([batteryBand, batteryCode, batteryWeight, batteryNumber, batteryType, batteryCategory, batterySuorce]: Line, pkId: string): BatteryLine {
  const line = { pkId, batteryBand, batteryCode, batteryWeight, batteryNumber, batteryType, batteryCategory, batterySuorce }
  return { ...line, batteryInbound: tonnesOf(line) }
}

const linesOf = (lines: Line[], id: string) => lines.map((line, index) => lineOf(line, `${id}${index + 1}`))

export function outletBatchSeed(db: Database): StoredOutletBatch[] {
  return seedRows.map(({ outlet, daysAgo, lines, remark = '' }, index) => {
    const pkId = String(70001 + index)
    const time = db.seededAt.subtract(daysAgo, 'day').subtract(index, 'minute')
    const { name, area } = enterpriseOf(db, outlet)!
    const detailData = linesOf(lines, pkId)
    return {
      pkId,
      batchNumber: batchNumberOf(area, time, pkId),
      wasteCode: batteryWaste.wastecode,
      wasteName: batteryWaste.wastename,
      dangerouschar: 'T,C',
      intime: time.format(dateTimePattern),
      creator: name,
      enterId: outlet,
      remark,
      ...sumOf(detailData),
      detailData,
    }
  })
}

function sentBatches(db: Database) {
  return outletBatchSeed(db)
    .map((batch, index) => ({ batch, ...seedRows[index], time: db.seededAt.subtract(seedRows[index].daysAgo - 2, 'day') }))
    .filter(({ outcome }) => outcome)
}

export function shipmentSeed(db: Database): Shipment[] {
  return sentBatches(db).map(({ batch, outcome, time }) => ({
    pkId: `7${batch.pkId}`,
    batchNumber: batchNumberOf(enterpriseOf(db, batch.enterId)!.area, time, `7${batch.pkId}`),
    enterId: batch.enterId,
    transferId: 'E5005',
    batchIds: [batch.pkId],
    outTime: time.format(dateTimePattern),
    afuseRemark: outcome === 'returned' ? '数量与实物不符' : undefined,
  }))
}

/** Accepted batches were accepted one day after they were sent. */
export function transferBatchSeed(db: Database): StoredTransferBatch[] {
  const shipments = shipmentSeed(db)
  const fromOutlets = sentBatches(db).filter(({ outcome }) => outcome !== 'returned').map(({ batch, outcome, time }) => ({
    ...transferBatchOf(db, shipments.find(({ batchIds }) => batchIds.includes(batch.pkId))!, [batch]),
    pkId: `8${batch.pkId}`,
    ...outcome === 'accepted' && {
      accepted: time.add(1, 'day').format(dateTimePattern),
      licenseNo: permitOf(db, 'E5005')!.licenseNo,
      userName: '窦强',
    },
  }))
  const collected = collectedFromCustomers.map(([enterId, source, daysAgo, lines, wastename = batteryWaste.wastename], index): StoredTransferBatch => {
    const pkId = String(79001 + index)
    const time = db.seededAt.subtract(daysAgo, 'day')
    const detailData = linesOf(lines, pkId)
    return {
      ...batteryWaste,
      wastename,
      pkId,
      batchNumber: batchNumberOf(enterpriseOf(db, enterId)!.area, time, pkId),
      inboundType: '2',
      enterId,
      source,
      licenseNo: permitOf(db, enterId)?.licenseNo ?? '',
      intime: time.format(dateTimePattern),
      accepted: time.format(dateTimePattern),
      remark: '',
      ...sumOf(detailData),
      detailData,
    }
  })
  return [...fromOutlets, ...collected]
}

/** The batch that a seeded manifest took as a whole, found by its quantity. */
export function batteriesHandedOver(db: Database, enterId: string, quantity: string) {
  const batch = transferBatchSeed(db).find(row => row.enterId === enterId && row.inboundNum === Number(quantity))
  return batch && { id: batch.pkId, batchnumber: batch.batchNumber, packagenum: String(batch.batteriesNumber), ewmwb: '' }
}

import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import dayjs from 'dayjs'
import { batteryWaste } from '../../../src/records/battery'
import { add, multiply, round } from '../../../src/records/quantities'
import { refuse, TopLevelFields } from '../../api'
import { newId, table } from '../../db'
import { enterpriseOf } from '../../people'
import { transferPoints } from './batteries'
import { isWithinDays } from './batteryOutlets'
import { batchNumberOf } from './batteryRecords'

interface Battery {
  id: string
  batteryBand: string
  batteryCode: string
  batteryType: string
  scale: string
  batteryNumber: string
  weight: number
  /** The transfer point that has it now. */
  storagePointId?: string
}

interface Batch {
  id: string
  enterId: string
  intime: string
  batchnumber: string
  batteries: Battery[]
}

/** Batches from the first generation of outlet screens. Nothing else reads them. */
const batches = table((): Batch[] => [])

const weightOf = (rows: Battery[]) => add(...rows.map(({ weight }) => weight))
const piecesOf = (rows: Battery[]) => add(...rows.map(({ batteryNumber }) => batteryNumber))
const tonnesOf = (scale: string, number: string) => round(multiply(scale, number, 0.001), 6)

const ownBatches = ({ db, account }: Call) => batches(db).filter(({ enterId }) => enterId === account.enterprise)
const ownBatch = (call: Call, key: unknown) => ownBatches(call).find(({ id }) => id === key) ?? refuse('没有找到该批次')

function rowOf({ batteries, enterId, ...batch }: Batch) {
  const isInStock = batteries.every(({ storagePointId }) => !storagePointId)
  return { ...batch, ...batteryWaste, weight: weightOf(batteries), batteriesnumber: piecesOf(batteries), status: isInStock ? '1' : '3' }
}

function save(call: Call) {
  const { db, account, body } = call
  const batteries = (body.gatherInboundList ?? []).map((battery: Battery) => ({ ...battery, id: battery.id ?? newId(), weight: tonnesOf(battery.scale, battery.batteryNumber) }))
  if (!batteries.length)
    refuse('请添加电池')
  if (body.id)
    return void Object.assign(ownBatch(call, body.id), { batteries })
  const id = newId()
  const { area } = enterpriseOf(db, account.enterprise)!
  batches(db).unshift({ id, enterId: account.enterprise, intime: body.intime, batchnumber: batchNumberOf(area, dayjs(), id), batteries })
}

function drop({ db }: Call, batch: Batch) {
  batches(db).splice(batches(db).indexOf(batch), 1)
}

function dropBattery(call: Call) {
  const batch = ownBatches(call).find(({ batteries }) => batteries.some(({ id }) => id === call.params.id)) ?? refuse('没有找到该电池')
  batch.batteries = batch.batteries.filter(({ id }) => id !== call.params.id)
}

const stockOf = (call: Call) => ownBatches(call).flatMap(({ batteries }) => batteries).filter(({ storagePointId }) => !storagePointId)

function filteredStock(call: Call) {
  const { batteryCode = [], batteryBand = [], cellType = [] } = call.body
  const batteriesInPeriod = ownBatches(call).filter(({ intime }) => isWithinDays(intime, call.body)).flatMap(({ batteries }) => batteries)
  const matchesFilter = (allowed: string[], value: string) => !allowed.length || allowed.includes(value)
  return stockOf(call).filter(row => batteriesInPeriod.includes(row) && matchesFilter(batteryCode, row.batteryCode) && matchesFilter(batteryBand, row.batteryBand) && matchesFilter(cellType, row.batteryType))
}

function send(call: Call) {
  const { list, storagePointId } = call.body
  if (!transferPoints(call.db).some(({ id }) => id === storagePointId))
    refuse('请选择转运点')
  for (const battery of stockOf(call).filter(({ id }) => list.some((sent: Battery) => sent.id === id)))
    battery.storagePointId = storagePointId
}

const placeOf = (db: Database, id: string) => ({ xtbh: id, names: enterpriseOf(db, id)!.name })

export const gatherInboundRoutes: RouteGroup = (business, mobile) => {
  business.list('/gatherInbound', call => ownBatches(call).filter(({ intime }) => isWithinDays(intime, call.body)).map(rowOf))
  business.delete('/gatherInbound/deleteGatherInboundAndDel/:id', call => drop(call, ownBatch(call, call.params.id)))
  business.get('/gatherInbound/getGatherInboundInfo/:id', (call) => {
    const batch = ownBatch(call, call.params.id)
    return { gatherInbound: rowOf(batch), gatherInboundDelList: batch.batteries }
  })
  business.post('/gatherInbound/getWeight', ({ body }) => new TopLevelFields({ weight: tonnesOf(body.scale, body.number) }))
  business.delete('/gatherInboundDel/:id', dropBattery)
  mobile.post('/gatherInbound/saveGatherInboundApp', save)

  business.get('/gatherInbound/getAllInBoundWeightAndNumber', call => ({ weight: weightOf(stockOf(call)), number: piecesOf(stockOf(call)) }))
  business.post('/gatherInbound/getNowInBoundWeightAndNumber', call => ({ weight: weightOf(filteredStock(call)) }))
  business.list('/gatherInbound/pageStock', filteredStock)
  business.get('/gatherInbound/getCollectionPoint', ({ db, account }) => placeOf(db, account.enterprise))
  business.post('/gatherInbound/getStorage', ({ db }) => transferPoints(db).map(({ id }) => placeOf(db, id)))
  business.post('/gatherInbound/saveGatherInboudApp', send)
}

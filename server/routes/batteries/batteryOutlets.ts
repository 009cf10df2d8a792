import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { Shipment } from './batteryRecords'
import dayjs from 'dayjs'
import { sumOf } from '../../../src/records/battery'
import { datePattern, now } from '../../../src/records/dates'
import { add } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { newId } from '../../db'
import { enterpriseOf } from '../../people'
import { matches } from '../../rows'
import { deleteOutletBatch, newBatchNumber, outletBatches, saveOutletBatch, shipments, transferBatchTable, transferPoints } from './batteries'
import { transferBatchOf } from './batteryRecords'
import { traceOf } from './batteryTrace'

/** Some lists send the selected day as a date, others as the time when it starts. */
const dayOf = (requested: unknown) => String(requested ?? '').includes('T') ? dayjs(String(requested)).format(datePattern) : String(requested ?? '')

/** Whether a time lies in the requested period; if the end is only a month, all of it is included. */
export function isWithinDays(time: string, { startdate, enddate }: Call['body']) {
  const lastDay = dayOf(enddate)
  return time >= dayOf(startdate) && time.slice(0, lastDay.length) <= lastDay
}

function batches(call: Call) {
  const { db, account, body } = call
  return outletBatches(db)
    .filter(row => row.enterId === account.enterprise && matches(row, body, 'batchNumber', 'status') && isWithinDays(row.intime, body))
    .sort((a, b) => b.intime.localeCompare(a.intime))
    .map(({ detailData, ...row }) => row)
}

function ownBatch({ db, account }: Call, pkId: unknown) {
  return outletBatches(db).find(row => row.pkId === pkId && row.enterId === account.enterprise) ?? refuse('没有找到该批次')
}

function batchInStock(call: Call, pkId: unknown) {
  const batch = ownBatch(call, pkId)
  return batch.status === '1' ? batch : refuse(`批次${batch.batchNumber}已出库`)
}

/** The batteries of a saved batch, without those that were removed; new ones get an id. */
function linesOf({ detailData, accountIds = [] }: Call['body']) {
  const lines = (detailData ?? []).filter(({ pkId }: { pkId?: string }) => !pkId || !accountIds.includes(pkId))
  if (!lines.length)
    refuse('请添加电池')
  return lines.map(({ isAdd, ...line }: Record<string, unknown>) => ({ ...line, pkId: line.pkId ?? newId() }))
}

function saveBatch({ db, account, body }: Call) {
  const lines = linesOf(body)
  const pkId = newId()
  saveOutletBatch(db, {
    pkId,
    batchNumber: newBatchNumber(db, account.enterprise),
    wasteCode: body.wastecode,
    wasteName: body.wastename,
    dangerouschar: 'T,C',
    intime: now(),
    creator: enterpriseOf(db, account.enterprise)!.name,
    enterId: account.enterprise,
    remark: body.remark,
    ...sumOf(lines),
    detailData: lines,
  })
}

function updateBatch(call: Call) {
  const { status, ...batch } = batchInStock(call, call.body.pkId)
  const detailData = linesOf(call.body)
  saveOutletBatch(call.db, { ...batch, remark: call.body.remark, ...sumOf(detailData), detailData })
}

/** A shipment as its outlet sees it: "1" on its way, "2" returned, "3" accepted. */
export function shipmentRow(db: Database, shipment: Shipment) {
  const { inboundNum, batteriesNumber } = sumOf(outletBatches(db)
    .filter(({ pkId }) => shipment.batchIds.includes(pkId))
    .flatMap(({ detailData }) => detailData))
  const acceptedBatch = transferBatchTable(db).find(({ sendId, accepted }) => sendId === shipment.pkId && accepted)
  return {
    ...shipment,
    status: shipment.afuseRemark ? '2' : acceptedBatch ? '3' : '1',
    zydmc: enterpriseOf(db, shipment.transferId)!.name,
    outbound: inboundNum,
    outNum: batteriesNumber,
    receiveAmount: acceptedBatch?.inboundNum ?? '',
    receiveNum: acceptedBatch?.batteriesNumber ?? '',
  }
}

function ownShipments({ db, account, body }: Call) {
  return shipments(db)
    .filter(row => row.enterId === account.enterprise && matches(row, body, 'batchNumber') && isWithinDays(row.outTime, body))
    .map(shipment => shipmentRow(db, shipment))
}

/** Sends all chosen batches, or none if one of them isn't in stock. */
function send(call: Call) {
  const { db, account, body } = call
  const batches = (body.sels ?? []).map(({ pkId }: { pkId: string }) => batchInStock(call, pkId))
  if (!batches.length)
    refuse('请选择要出库的电池')
  const { transferId, transferName } = body.accountInfo ?? {}
  const transferPoint = transferPoints(db).find(({ id, name }) => transferId ? id === transferId : name === transferName) ?? refuse('请选择转运点')
  const shipment = {
    pkId: newId(),
    batchNumber: newBatchNumber(db, account.enterprise),
    enterId: account.enterprise,
    transferId: transferPoint.id,
    batchIds: batches.map(({ pkId }: { pkId: string }) => pkId),
    outTime: now(),
  }
  shipments(db).unshift(shipment)
  transferBatchTable(db).unshift(transferBatchOf(db, shipment, batches))
}

/** Deletes a returned shipment, which puts its batches back in stock. */
function dropReturned({ db, account, body }: Call) {
  const index = shipments(db).findIndex(({ pkId, enterId }) => pkId === body.pkId && enterId === account.enterprise)
  if (!shipments(db)[index]?.afuseRemark)
    refuse('只有已退回的出库记录可以删除')
  shipments(db).splice(index, 1)
}

function summaryText(rows: object[], tonnes: unknown[], pieces: unknown[], event: string) {
  return `共${rows.length}批，${event}量${add(...tonnes as string[])}吨，电池${add(...pieces as string[])}个`
}

export const batteryOutletRoutes: RouteGroup = (business) => {
  business.list('/tBasBatteryPointInbound', batches)
  business.post('/tBasBatteryPointInbound/queryInventoryList', (call) => {
    const rows = batches(call)
    return summaryText(rows, rows.map(({ inboundNum }) => inboundNum), rows.map(({ batteriesNumber }) => batteriesNumber), '入库')
  })
  business.post('/tBasBatteryPointInbound/savePointInbound', saveBatch)
  business.post('/tBasBatteryPointInbound/updatePointInbound', updateBatch)
  business.post('/tBasBatteryPointInbound/deletePointInboud/', call => deleteOutletBatch(call.db, batchInStock(call, call.body.pkId).pkId))
  business.post('/tBasBatteryPointInboundDel/list/', call => ownBatch(call, call.body.inboundId).detailData)
  business.post('/tBasBatteryPointInbound/queryAllProcessByBatchnumber', ({ db, body }) => traceOf(db, body.batchNumber))

  business.list('/tBasBatteryPointOutbound', ownShipments)
  business.post('/tBasBatteryPointOutbound/queryInventoryOutList', (call) => {
    const rows = ownShipments(call)
    return summaryText(rows, rows.map(({ outbound }) => outbound), rows.map(({ outNum }) => outNum), '出库')
  })
  business.post('/tBasBatteryPointOutbound/savePointOubound', send)
  business.post('/tBasBatteryPointOutbound/deleteBackOutbound', dropReturned)
  business.get('/tBasBatteryPointOutbound/getTransferInfo', ({ db }) => transferPoints(db)[0].name)
  business.get('/tBasBatteryPoint/getPointInfo', ({ db, account }) => ({ pointName: enterpriseOf(db, account.enterprise)!.name }))
  business.get('/tBasBatteryTransfer/geTranseferList/:enterId', ({ db }) => transferPoints(db).map(({ id, name }) => ({ qybh: id, dwmc: name })))
}

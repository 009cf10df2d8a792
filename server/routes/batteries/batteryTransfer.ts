import type { Call, RouteGroup } from '../../api'
import type { StoredTransferBatch } from './batteryRecords'
import { sumOf } from '../../../src/records/battery'
import { now } from '../../../src/records/dates'
import { refuse } from '../../api'
import { newId } from '../../db'
import { matches } from '../../rows'
import { permits } from '../plans/permits'
import { newBatchNumber, outlets, shipments, transferBatches, transferBatchTable } from './batteries'
import { isWithinDays, shipmentRow } from './batteryOutlets'
import { customerSeed } from './batterySeed'

function batches({ db, account, body }: Call) {
  return transferBatches(db)
    .filter(row => row.enterId === account.enterprise && row.inboundType === body.inboundType)
    .filter(row => matches(row, body, 'batchNumber', 'pointName', 'status') && isWithinDays(row.intime, body))
    .sort((a, b) => b.intime.localeCompare(a.intime))
    .map(({ detailData, ...row }) => row)
}

/** A batch of the user's transfer point; it must have one of these statuses, if any are given. */
function batchAt(call: Call, pkId: unknown, ...statuses: string[]) {
  const { db, account } = call
  const { status } = transferBatches(db).find(row => row.pkId === pkId && row.enterId === account.enterprise) ?? refuse('没有找到该批次')
  if (statuses.length && !statuses.includes(status))
    refuse('该批次的状态已变化，请刷新后重试')
  return transferBatchTable(db).find(row => row.pkId === pkId)!
}

function validatedForm({ db, account, body }: Call) {
  if (!permits(db).some(({ licenseNo, enterId }) => licenseNo === body.licenseNo && enterId === account.enterprise))
    refuse('请选择许可证编号')
  const lines: (StoredTransferBatch['detailData'][number] & { isAdd?: string })[] = body.detailData ?? []
  if (!lines.length)
    refuse('请至少填写一条电池信息!')
  const detailData = lines.map(({ isAdd, ...line }) => ({ ...line, pkId: line.pkId ?? newId() }))
  const { licenseNo, userName, remark } = body
  return { licenseNo, userName, remark, detailData, ...sumOf(detailData) }
}

function saveBatch(call: Call) {
  const { db, account, body } = call
  const outlet = outlets(db).find(({ id }) => id === body.pointNameId) ?? refuse('请选择来源网点名称!')
  transferBatchTable(db).unshift({
    ...validatedForm(call),
    pkId: newId(),
    batchNumber: newBatchNumber(db, account.enterprise),
    inboundType: '1',
    enterId: account.enterprise,
    wastecode: body.wastecode,
    wastename: body.wastename,
    pointName: outlet.name,
    intime: now(),
    accepted: now(),
  })
}

function returnBatch(call: Call) {
  const { db, body } = call
  if (!body.afuseRemark?.trim())
    refuse('请输入退回原因')
  const batch = batchAt(call, body.pkId, '0')
  shipments(db).find(({ pkId }) => pkId === batch.sendId)!.afuseRemark = body.afuseRemark
  transferBatchTable(db).splice(transferBatchTable(db).indexOf(batch), 1)
}

/** The quantities that the outlet sent and that the transfer point accepted. */
function pointOutbound(call: Call) {
  const { sendId, inboundNum, batteriesNumber } = batchAt(call, call.body.accountId)
  const shipment = shipments(call.db).find(({ pkId }) => pkId === sendId)
  return shipment ? shipmentRow(call.db, shipment) : { receiveAmount: inboundNum, receiveNum: batteriesNumber }
}

function updateScattered(call: Call) {
  const { licenseNo, source, remark, detailData, batteriesWeight } = call.body
  const sum = sumOf(detailData ?? [])
  if (sum.inboundNum !== Number(batteriesWeight))
    refuse('请输入正确的电池重量')
  Object.assign(batchAt(call, call.body.pkId, '1'), { licenseNo, source, remark, detailData, ...sum })
}

function dropScattered(call: Call) {
  const rows = transferBatchTable(call.db)
  rows.splice(rows.indexOf(batchAt(call, call.body.pkId, '1')), 1)
}

export const batteryTransferRoutes: RouteGroup = (business) => {
  business.list('/tBasBatteryTransferInbound', batches)
  for (const path of ['/tBasBatteryTransferInboundDel/list', '/tBasBatteryTransferInboundDel/list/'])
    business.post(path, call => batchAt(call, call.body.inboundId).detailData)
  business.post('/tBasBatteryTransferInbound/getPointOutbound', pointOutbound)
  business.get('/tBasBatteryTransferInbound/getPointUser', ({ account }) => account.name)
  business.get('/tBasBatteryTransferInbound/getPointInfo', ({ db }) => outlets(db).map(({ id, name }) => ({ pkId: id, pointName: name })))
  business.post('/tCerCerbase/listBattery/', ({ db, account }) => permits(db)
    .filter(({ enterId, isEnable }) => enterId === account.enterprise && isEnable === '1'))
  business.post('/tBasBatteryTransferInbound/updateTransferInbound', call =>
    void Object.assign(batchAt(call, call.body.pkId, '0'), validatedForm(call), { accepted: now() }))
  business.post('/tBasBatteryTransferInbound/saveTransferInbound', saveBatch)
  business.post('/tBasBatteryTransferInbound/deleteTransferInboud', returnBatch)

  business.post('/tBasScattercustomer/list/', () => customerSeed.map(customername => ({ customername })))
  business.post('/tBasBatteryTransferInbound/updateScatterInbound/', updateScattered)
  business.post('/tBasBatteryTransferInbound/deleteScatterInboud/', dropScattered)
}

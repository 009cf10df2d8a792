import type { Call, Family } from '../../api'
import type { KeptTransferBatch } from './batteryRecords'
import { sumOf } from '../../../src/records/battery'
import { now } from '../../../src/records/dates'
import { refuse } from '../../api'
import { holds } from '../../rows'
import { newId } from '../../world'
import { permits } from '../plans/permits'
import { newBatchNumber, outlets, sends, transferBatches, transferBatchTable } from './batteries'
import { isWithinDays, sendRow } from './batteryOutlets'
import { customerSeed } from './batterySeed'

function batches({ world, account, body }: Call) {
  return transferBatches(world)
    .filter(row => row.enterId === account.enterprise && row.inboundType === body.inboundType)
    .filter(row => holds(row, body, 'batchNumber', 'pointName', 'status') && isWithinDays(row.intime, body))
    .sort((a, b) => b.intime.localeCompare(a.intime))
    .map(({ detailData, ...row }) => row)
}

/** A batch of the user's transfer point; it must have one of these statuses, if any are given. */
function batchAt(call: Call, pkId: unknown, ...statuses: string[]) {
  const { world, account } = call
  const { status } = transferBatches(world).find(row => row.pkId === pkId && row.enterId === account.enterprise) ?? refuse('没有找到该批次')
  if (statuses.length && !statuses.includes(status))
    refuse('该批次的状态已变化，请刷新后重试')
  return transferBatchTable(world).find(row => row.pkId === pkId)!
}

/** The validated form data of a batch. */
function received({ world, account, body }: Call) {
  if (!permits(world).some(({ licenseNo, enterId }) => licenseNo === body.licenseNo && enterId === account.enterprise))
    refuse('请选择许可证编号')
  const lines: (KeptTransferBatch['detailData'][number] & { isAdd?: string })[] = body.detailData ?? []
  if (!lines.length)
    refuse('请至少填写一条电池信息!')
  const detailData = lines.map(({ isAdd, ...line }) => ({ ...line, pkId: line.pkId ?? newId() }))
  const { licenseNo, userName, remark } = body
  return { licenseNo, userName, remark, detailData, ...sumOf(detailData) }
}

function saveOwn(call: Call) {
  const { world, account, body } = call
  const outlet = outlets(world).find(({ id }) => id === body.pointNameId) ?? refuse('请选择来源网点名称!')
  transferBatchTable(world).unshift({
    ...received(call),
    pkId: newId(),
    batchNumber: newBatchNumber(world, account.enterprise),
    inboundType: '1',
    enterId: account.enterprise,
    wastecode: body.wastecode,
    wastename: body.wastename,
    pointName: outlet.name,
    intime: now(),
    accepted: now(),
  })
}

function giveBack(call: Call) {
  const { world, body } = call
  if (!body.afuseRemark?.trim())
    refuse('请输入退回原因')
  const batch = batchAt(call, body.pkId, '0')
  sends(world).find(({ pkId }) => pkId === batch.sendId)!.afuseRemark = body.afuseRemark
  transferBatchTable(world).splice(transferBatchTable(world).indexOf(batch), 1)
}

/** The quantities that the outlet sent and that the transfer point accepted. */
function pointOutbound(call: Call) {
  const { sendId, inboundNum, batteriesNumber } = batchAt(call, call.body.accountId)
  const sent = sends(call.world).find(({ pkId }) => pkId === sendId)
  return sent ? sendRow(call.world, sent) : { receiveAmount: inboundNum, receiveNum: batteriesNumber }
}

function updateScattered(call: Call) {
  const { licenseNo, source, remark, detailData, batteriesWeight } = call.body
  const sum = sumOf(detailData ?? [])
  if (sum.inboundNum !== Number(batteriesWeight))
    refuse('请输入正确的电池重量')
  Object.assign(batchAt(call, call.body.pkId, '1'), { licenseNo, source, remark, detailData, ...sum })
}

function dropScattered(call: Call) {
  const rows = transferBatchTable(call.world)
  rows.splice(rows.indexOf(batchAt(call, call.body.pkId, '1')), 1)
}

export const batteryTransfer: Family = (business) => {
  business.list('/tBasBatteryTransferInbound', batches)
  for (const path of ['/tBasBatteryTransferInboundDel/list', '/tBasBatteryTransferInboundDel/list/'])
    business.post(path, call => batchAt(call, call.body.inboundId).detailData)
  business.post('/tBasBatteryTransferInbound/getPointOutbound', pointOutbound)
  business.get('/tBasBatteryTransferInbound/getPointUser', ({ account }) => account.name)
  business.get('/tBasBatteryTransferInbound/getPointInfo', ({ world }) => outlets(world).map(({ id, name }) => ({ pkId: id, pointName: name })))
  business.post('/tCerCerbase/listBattery/', ({ world, account }) => permits(world)
    .filter(({ enterId, isEnable }) => enterId === account.enterprise && isEnable === '1'))
  business.post('/tBasBatteryTransferInbound/updateTransferInbound', call =>
    void Object.assign(batchAt(call, call.body.pkId, '0'), received(call), { accepted: now() }))
  business.post('/tBasBatteryTransferInbound/saveTransferInbound', saveOwn)
  business.post('/tBasBatteryTransferInbound/deleteTransferInboud', giveBack)

  business.post('/tBasScattercustomer/list/', () => customerSeed.map(customername => ({ customername })))
  business.post('/tBasBatteryTransferInbound/updateScatterInbound/', updateScattered)
  business.post('/tBasBatteryTransferInbound/deleteScatterInboud/', dropScattered)
}

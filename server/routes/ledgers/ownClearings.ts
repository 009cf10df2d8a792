import type { Call, RouteGroup } from '../../api'
import type { Clearing } from './clearings'
import type { SelfClearing, StoredClearing } from './clearingSeed'
import dayjs from 'dayjs'
import { add } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { newId } from '../../db'
import { enterpriseOf } from '../../people'
import { matches, ownRows, requireFields } from '../../rows'
import { manifests } from '../manifests/manifests'
import { clearings } from './clearings'
import { selfClearings, storedClearings } from './clearingSeed'
import { numbersOf } from './ledgerSeed'
import { checkQuantity } from './stock'

const requiredOfClearing = {
  wastecode: '请选择危险废物',
  intime: '请选择产生时间',
  inboundnum: '请填写产生量',
  packaging: '请填写包装/容器',
  producePerson: '请填写产生部门经办人',
  packagenum: '请填写容器/包装数量',
}

const requiredOfDisposal = {
  outEndTime: '请选择利用/处置完成时间',
  derectory: '请选择自行利用处置设施',
  dealWay: '请选择利用处置方式',
  disposePerson: '请填写利用/处置经办人',
  transportPerson: '请填写运送部门经办人',
  outPerson: '请填写出库部门经办人',
}

export function recordClearing({ db, account, body }: Call) {
  requireFields(body, requiredOfClearing)
  checkQuantity(body.inboundnum, body.unit, '请输入正确的产生量')
  const record: StoredClearing = {
    ...body as StoredClearing,
    ...numbersOf(newId(), String(body.wastecode), dayjs()),
    enterid: account.enterprise,
    enterName: enterpriseOf(db, account.enterprise)!.name,
    inboundnum: String(body.inboundnum),
  }
  storedClearings(db).unshift(record)
  return record
}

/** A record can only be disposed of as a whole, and only once. */
function dispose(call: Call) {
  const { db, account, body } = call
  requireFields(body, requiredOfDisposal)
  const records = recordsOf(call, body.produceIds ?? [])
  if (!records.length)
    refuse('请填写自行利用处置量')
  if (records.some(({ status }) => status !== '1'))
    refuse('所选台账已出库，请重新选择')
  if (new Set(records.map(({ wastename, wastecode, unit }) => `${wastename} ${wastecode} ${unit}`)).size > 1)
    refuse('自处置出库选择的废物不一致')
  selfClearings(db).unshift({ ...body as SelfClearing, id: newId(), enterid: account.enterprise, produceIds: records.map(({ id }) => id) })
}

function recordsOf(call: Call, ids: string[]) {
  const ownRecords = ownRows(clearings, call)
  return [...new Set(ids)].map(id => ownRecords.find(row => row.id === id) ?? refuse('所选台账不是本单位的台账'))
}

function disposal(call: Call) {
  const found = ownRows(selfClearings, call).find(({ id }) => id === call.params.id) ?? refuse('没有找到该自处置台账')
  const records = recordsOf(call, found.produceIds)
  const [{ wastename, wastecode, physical, unit }] = records
  return { ...found, wastename, wastecode, physical, unit, outboundnum: String(add(...records.map(({ inboundnum }) => inboundnum))) }
}

/** The records of one waste that can still be cleared. */
function picks(call: Call) {
  const { wastename, wastecode } = call.body
  return ownRows(clearings, call).filter(row => row.status === '1' && row.wastename === wastename && row.wastecode === wastecode)
}

/** In an enterprise's own list, `intime` of a disposed waste is the time of its disposal; authorities see when it arose. */
function withDisposalTime(disposals: SelfClearing[]) {
  return (row: Clearing) =>
    ({ ...row, intime: disposals.find(({ id }) => id === row.directoryId)?.outEndTime ?? row.intime })
}

/** Manifests for which no record has been picked yet. */
function pendingManifests(call: Call): Partial<Clearing>[] {
  return ownRows(manifests, call)
    .filter(({ dataSource, status }) => dataSource === '1' && ['0', '1'].includes(status))
    .flatMap(({ id, paperno, createDate, wasteList }) => wasteList.map(({ pkId, wastename, wastecode, unit, outnum }) =>
      ({ id: pkId, wastename, wastecode, unit: String(unit), inboundnum: outnum, intime: createDate, directory: '2', tranManifestId: id, paperno })))
}

/** An enterprise's own ledger of what it clears as it arises, the newest first. */
export function ownClearings(call: Call) {
  const { status, directory } = call.body
  return [...ownRows(clearings, call).map(withDisposalTime(selfClearings(call.db))), ...pendingManifests(call)]
    .filter(row => matches(row, call.body, 'wastename', 'wastecode') && (!status || row.status === status) && (!directory || row.directory === directory))
    .sort((a, b) => b.intime!.localeCompare(a.intime!))
}

export const ownClearingRoutes: RouteGroup = (business) => {
  business.post('/basProduceInbound/save', (call) => {
    recordClearing(call)
  })
  business.post('/basProduceInbound/getAccountList', picks)
  business.post('/basProduceOutbound/saveProduceSelfDisposal', dispose)
  business.get('/basProduceOutbound/:id', disposal)
}

import type { Call, RouteGroup } from '../../api'
import type { StoredEntry } from '../ledgers/ledger'
import type { Waste } from '../ledgers/wastes'
import dayjs from 'dayjs'
import { dateTimePattern } from '../../../src/records/dates'
import { add, multiply, round, subtract } from '../../../src/records/quantities'
import { wasteFields } from '../../../src/records/waste'
import { refuse } from '../../api'
import { newId } from '../../db'
import { enterpriseOf } from '../../people'
import { barrels, matches, ownRows } from '../../rows'
import { canAccept, selfDisposalFacilities, storeFacilities } from '../ledgers/facilities'
import { ledger, saveEntry } from '../ledgers/ledger'
import { outbounds } from '../ledgers/ledgerSeed'
import { checkQuantity } from '../ledgers/stock'
import { wastes } from '../ledgers/wastes'
import { pageFor, successReply } from './replies'

/** The legacy forms count in tonnes only. */
function wastesOf(call: Call) {
  const [newest] = wastes(call.db)
  return ownRows(wastes, call).filter(({ unit, years }) => unit !== barrels && years === newest.years)
}

export const wasteNamed = (call: Call, wastename: unknown) => wastesOf(call).find(({ wasteName }) => wasteName === wastename) ?? refuse('没有找到该危险废物')

const wasteRow = (waste: Waste) => ({ id: waste.id, ...wasteFields(waste) })

const storesOf = (call: Call) => ownRows(storeFacilities, call).filter(({ type }) => type === '1')

function storeRow({ id, facilityname, facilityNo, storagetype, facilityAbility }: ReturnType<typeof storesOf>[number]) {
  return { id, facilityName: facilityname, libraryNum: facilityNo, container: storagetype, containerSize: `${facilityAbility}吨`, type: storagetype }
}

/** The fields of the legacy forms. Here `facilityName` is free text: where the waste came from. */
type InboundFields = Pick<StoredEntry, 'createtime' | 'intime' | 'inboundnum' | 'packagenum' | 'packageType' | 'sendee'>
  & Partial<StoredEntry> & { facilityName?: string }

/** Records waste that came in. Without a facility name, it goes to the first one that takes this waste. */
export function storeWaste(call: Call, waste: Waste, entry: InboundFields, facilityName?: unknown) {
  const facility = storesOf(call).find(row => facilityName ? row.facilityname === facilityName : canAccept(row, waste.wasteCode)) ?? refuse('没有找到该贮存设施')
  return saveEntry(call, {
    ...wasteFields(waste),
    storage: facility.facilityname,
    storageType: facility.storagetype,
    storagelocation: facility.places[0],
    transportPerson: '',
    leader: '',
    ...entry,
  })
}

/** The legacy forms send dates and times that are eight hours early. */
const correctedTime = (timestamp: unknown) => dayjs(Number(timestamp)).add(8, 'hour').format(dateTimePattern)

function insertInbound(call: Call) {
  const { body } = call
  storeWaste(call, wasteNamed(call, body.wastename), {
    createtime: correctedTime(body.cssj),
    intime: correctedTime(body.rksj),
    inboundnum: body.rkl,
    packagenum: body.bzgs,
    packageType: '',
    sendee: body.jsr,
    leader: body.cjfzr,
    facilityName: body.lycj,
  }, body.facilityname)
  return successReply
}

function saveStorageInbound(call: Call) {
  const { body } = call
  const [createtime, intime] = [Number(body.createtime), body.intime].map(time => dayjs(time).format(dateTimePattern))
  if (createtime > intime)
    refuse('产生时间不能大于入库时间', -200)
  storeWaste(call, wasteNamed(call, body.wastename), {
    createtime,
    intime,
    inboundnum: String(round(multiply(body.innum, 0.001), 6)),
    packagenum: body.packagenum,
    packageType: body.packagetype,
    sendee: body.sendee,
    leader: body.leader,
    facilityName: body.source,
    ...body.storagelocation && { storagelocation: body.storagelocation },
  }, body.facilityName)
  return successReply
}

/** Entries that are still in store, without wastes counted in barrels. The newest come first. */
function stockOf(call: Call) {
  return ownRows(ledger, call)
    .filter(entry => entry.unit !== barrels && entry.status !== '3' && matches(entry, call.body, 'wastename'))
    .sort((a, b) => b.intime.localeCompare(a.intime))
}

function stockRow({ id, batchnumber, wastename, wastecode, intime, inboundnum, surplus, storage }: ReturnType<typeof stockOf>[number]) {
  return { id, wasteid: id, batchnumber, wastename, wastecode, intime, inboundnum, surplus, storage }
}

/** Takes a quantity out of the chosen entries, one after the other. */
function disposeOf(call: Call) {
  const { db, account, body } = call
  checkQuantity(body.ckl, '', '请输入正确的出库量')
  const chosen = stockOf(call).filter(({ id }) => body.wasteid?.includes(id))
  if (new Set(chosen.map(({ wastename }) => wastename)).size !== 1)
    refuse('请选择相同的废物')
  if (Number(body.ckl) > add(...chosen.map(({ surplus }) => surplus)))
    refuse('出库量大于该危废当前库存剩余量', -200)

  const facility = ownRows(selfDisposalFacilities, call).find(row => canAccept(row, chosen[0].wastecode))
  const outtime = correctedTime(body.cksj)
  let remaining = Number(body.ckl)
  const wasteResult = chosen.map((entry) => {
    const outNum = Math.min(remaining, Number(entry.surplus))
    remaining = subtract(remaining, outNum)
    return { ...entry, outNum: String(outNum), packaging: entry.packageType }
  }).filter(({ outNum }) => outNum !== '0')
  outbounds(db).push({
    id: newId(),
    enterid: account.enterprise,
    outtime,
    outEndTime: outtime,
    storage: facility?.id ?? '',
    facilityNo: facility?.facilityNo ?? '',
    storagelocation: facility?.facilityType ?? '',
    transportPerson: account.name,
    outPerson: account.name,
    disposalPerson: account.name,
    wasteResult,
  })
  return successReply
}

export const legacyLedger: RouteGroup = (_business, _mobile, legacy) => {
  legacy.post('/Chanfeioption/getInboundWasteInformation', call => ({ aaData: wastesOf(call).map(wasteRow) }))
  legacy.post('/Chanfeioption/getWasteInformation', call => ({ data: wasteRow(wasteNamed(call, call.body.wastename)) }))
  legacy.post('/Chanfeioption/getInboundFacilityInformation', (call) => {
    const waste = wastesOf(call).find(({ id }) => id === call.body.wasteId) ?? refuse('没有找到该危险废物')
    return { aaData: storesOf(call).filter(row => canAccept(row, waste.wasteCode)).map(storeRow) }
  })
  legacy.post('/Chanfeioption/getStorageInformation', call => storeRow(storesOf(call).find(({ id }) => id === call.body.facilityId) ?? refuse('没有找到该贮存设施')))
  legacy.post('/Chanfeioption/insertInboundInfo', insertInbound)

  legacy.post('/Chanfeioption/getInboundCount', call => stockOf({ ...call, body: {} }).length)
  legacy.post('/Chanfeioption/getInboundList', call => pageFor(call, stockOf(call).map(stockRow)))
  legacy.post('/Chanfeioption/getStorehouse', disposeOf)

  legacy.post('/Chanfeioption/getManagerWasteInfo', call => wastesOf(call).map(waste => ({ ...wasteRow(waste), xzqh: enterpriseOf(call.db, waste.enterid)!.area })))
  legacy.post('/Chanfeioption/getManagerStorageFacilityInfo', call => storesOf(call).map(storeRow))
  legacy.post('/Chanfeioption/saveStorageInboundInfo', saveStorageInbound)
}

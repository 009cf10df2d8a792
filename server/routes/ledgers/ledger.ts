import type { LedgerEntry } from '../../../src/records/ledger'
import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { StoredManifest } from '../manifests/manifests'
import type { Stock } from './stock'
import dayjs from 'dayjs'
import { refuse } from '../../api'
import { newId, table } from '../../db'
import { enterpriseOf } from '../../people'
import { matches, ownRows, requireFields } from '../../rows'
import { entrySeed, numbersOf, outbounds } from './ledgerSeed'
import { checkQuantity, requireStock, withStock } from './stock'

/** An inbound entry as the server stores it, together with any other fields that the form sent. */
export interface StoredEntry extends Omit<LedgerEntry, 'surplus'> {
  xtbh: string
  enterid: string
  enterName: string
  /** Digital identification code. */
  szsbm: string
}

export type StockEntry = StoredEntry & Stock

/** What an enterprise took out of its own storage to utilise or dispose of it. */
export interface Outbound {
  id: string
  enterid: string
  outtime: string
  outEndTime: string
  /** Id of the facility, its code and its method. */
  storage: string
  facilityNo: string
  storagelocation: string
  transportPerson: string
  outPerson: string
  disposalPerson: string
  wasteResult: (StoredEntry & { outNum: string, packaging: string })[]
}

const entries = table(entrySeed)

/** The storage ledger, with what is left of each entry. */
export const ledger = (db: Database, excluded?: StoredManifest) => withStock(db, entries(db), excluded)

const requiredOfEntry = {
  wastecode: '请选择危险废物',
  createtime: '请选择产生时间',
  intime: '请选择入库时间',
  inboundnum: '请填写入库量',
  sendee: '请填写贮存部门经办人',
  leader: '请填写产生部门经办人',
  transportPerson: '请填写运送部门经办人',
  facilityName: '请选择生产设施',
  storageType: '请选择贮存设施',
  packageType: '请选择包装类型',
  packagenum: '请输入正确的包装数量',
}

const requiredOfOutbound = {
  outtime: '请选择自行利用/处置时间',
  outEndTime: '请选择利用/处置完成时间',
  storage: '请选择利用处置设施',
  storagelocation: '请选择利用处置方式',
  transportPerson: '请输入运送部门经办人',
  outPerson: '请输入出库部门经办人',
  disposalPerson: '请输入自行利用/处置经办人',
}

function save(call: Call) {
  requireFields(call.body, requiredOfEntry)
  return saveEntry(call, call.body as StoredEntry)
}

/** Records waste that came into the storage of the user's enterprise. */
export function saveEntry({ db, account }: Call, formData: Omit<StoredEntry, 'id' | 'xtbh' | 'batchnumber' | 'szsbm' | 'ewmwb' | 'enterid' | 'enterName' | 'status'>) {
  if (formData.createtime > formData.intime)
    refuse('产生时间大于入库时间')
  checkQuantity(formData.inboundnum, formData.unit, '请输入正确的入库量')
  const entry = {
    ...formData as StoredEntry,
    ...numbersOf(newId(), String(formData.wastecode), dayjs()),
    enterid: account.enterprise,
    enterName: enterpriseOf(db, account.enterprise)!.name,
    inboundnum: String(formData.inboundnum),
  }
  entries(db).unshift(entry)
  return entry
}

export function stock(call: Call) {
  const { status } = call.body
  return ownRows(ledger, call)
    .filter(entry => matches(entry, call.body, 'batchnumber', 'wastename', 'wastecode'))
    .filter(entry => !status || (status === 'onuse' ? entry.status !== '3' : entry.status === status))
    .sort((a, b) => b.intime.localeCompare(a.intime))
}

function saveOutbound(call: Call) {
  const { db, account, body } = call
  const rows: Outbound['wasteResult'] = body.wasteResult ?? []
  if (!rows.length)
    refuse('请选择要自处置出库的废物')
  requireFields(body, requiredOfOutbound)
  requireStock(ownRows(ledger, call), rows.map(({ id, outNum }) => ({ accountId: id, outNumber: outNum })))
  outbounds(db).push({ ...body as Outbound, id: newId(), enterid: account.enterprise })
}

export const ledgerRoutes: RouteGroup = (business) => {
  business.post('/accountInbound/save', save)
  business.post('/accountInbound/saveAccountOutbound', saveOutbound)
}

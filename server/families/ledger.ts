import type { Call, Family } from '../api'
import type { World } from '../world'
import Big from 'big.js'
import dayjs from 'dayjs'
import { refuse } from '../api'
import { enterpriseOf } from '../people'
import { barrels, holds, ownRows } from '../rows'
import { newId, table } from '../world'
import { entrySeed, numbersOf, outboundSeed } from './ledgerSeed'

/** One inbound entry of a storage ledger. What the form sent besides these fields stays in it. */
export interface LedgerEntry {
  id: string
  /** The same id, under the name that pick lists read. */
  xtbh: string
  enterid: string
  enterName: string
  batchnumber: string
  /** Digital identification code. */
  szsbm: string
  /** Code of its label; empty when none was printed. */
  ewmwb: string
  wastename: string
  wastecode: string
  wastetype: string
  physical: string
  dangerouschar: string
  hazardousName: string
  unit: string
  /** "yyyy-MM-dd HH:mm:ss", as every time. */
  intime: string
  createtime: string
  inboundnum: string
  /** What is still in stock. */
  surplus: string
  /** "1" nothing out yet, "2" partly, "3" all out. */
  status: string
  packageType: string
  packagenum: string
  storage: string
  storageType: string
  storagelocation: string
  sendee: string
  leader: string
  transportPerson: string
}

export interface OutboundRow extends LedgerEntry {
  outNum: string
  packaging: string
}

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
  wasteResult: OutboundRow[]
}

export interface Pick {
  accountId: string
  outNumber: string | number
}

export const ledger = table(entrySeed)
export const outbounds = table(outboundSeed)

/** Takes a quantity out of an entry's stock; refused beyond what is there. */
export function takeFromStock(world: World, entryId: string, quantity: string | number) {
  const entry = ledger(world).find(({ id }) => id === entryId) ?? refuse('没有找到该入库台账')
  const left = new Big(entry.surplus).minus(amount(quantity, entry.unit, '请输入正确的出库量'))
  if (left.lt(0))
    refuse(`出库量大于库存量：批次${entry.batchnumber}的库存量为${entry.surplus}`)
  setStock(entry, left)
}

/** Takes all picks, or none when one of them is refused. */
export function takeAllFromStock(world: World, picks: Pick[]) {
  const taken: Pick[] = []
  try {
    for (const pick of picks) {
      takeFromStock(world, pick.accountId, pick.outNumber)
      taken.push(pick)
    }
  }
  catch (refusal) {
    taken.forEach(({ accountId, outNumber }) => putBack(world, accountId, outNumber))
    throw refusal
  }
}

export function putBack(world: World, entryId: string, quantity: string | number) {
  const entry = ledger(world).find(({ id }) => id === entryId)!
  setStock(entry, new Big(entry.surplus).plus(quantity))
}

function setStock(entry: LedgerEntry, left: Big) {
  entry.surplus = left.toFixed()
  entry.status = left.eq(0) ? '3' : left.eq(entry.inboundnum) ? '1' : '2'
}

/** A quantity above 0: whole barrels, or tonnes with at most 6 decimals. */
function amount(quantity: unknown, unit: string, problem: string) {
  if (!/^\d+(?:\.\d{1,6})?$/.test(String(quantity)) || Number(quantity) === 0)
    refuse(problem)
  if (unit === barrels && !/^\d+$/.test(String(quantity)))
    refuse('单位为桶,请输入整数!')
  return new Big(String(quantity))
}

const requiredOfEntry = {
  wastecode: '请选择危险废物',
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
  storage: '请选择利用处置设施',
  storagelocation: '请选择利用处置方式',
  transportPerson: '请输入运送部门经办人',
  outPerson: '请输入出库部门经办人',
  disposalPerson: '请输入自行利用/处置经办人',
}

function demand(body: Record<string, any>, required: Record<string, string>) {
  const missing = Object.keys(required).find(field => !body[field])
  if (missing)
    refuse(required[missing])
}

function save({ world, account, body }: Call) {
  demand(body, requiredOfEntry)
  if (body.createtime > body.intime)
    refuse('产生时间大于入库时间')
  const quantity = amount(body.inboundnum, body.unit, '请输入正确的入库量').toFixed()
  const entry = {
    ...body as LedgerEntry,
    ...numbersOf(newId(), String(body.wastecode), dayjs()),
    enterid: account.enterprise,
    enterName: enterpriseOf(account.enterprise)!.name,
    inboundnum: quantity,
    surplus: quantity,
    status: '1',
  }
  ledger(world).unshift(entry)
  return entry
}

function stock(call: Call) {
  const { status } = call.body
  return ownRows(ledger, call)
    .filter(entry => holds(entry, call.body, 'batchnumber', 'wastename', 'wastecode'))
    .filter(entry => !status || (status === 'onuse' ? entry.status !== '3' : entry.status === status))
    .sort((a, b) => b.intime.localeCompare(a.intime))
}

function totals(call: Call) {
  const rows = stock(call)
  const sum = (field: 'inboundnum' | 'surplus', inBarrels: boolean) => rows
    .filter(({ unit }) => (unit === barrels) === inBarrels)
    .reduce((total, row) => total.plus(row[field]), new Big(0))
    .toFixed()
  return `入库量：${sum('inboundnum', false)}吨，${sum('inboundnum', true)}桶；库存量：${sum('surplus', false)}吨，${sum('surplus', true)}桶`
}

function saveOutbound(call: Call) {
  const { world, account, body } = call
  const rows: OutboundRow[] = body.wasteResult ?? []
  if (!rows.length)
    refuse('请选择要自处置出库的废物')
  demand(body, requiredOfOutbound)
  const own = ownRows(ledger, call)
  if (rows.some(row => !own.some(({ id }) => id === row.id)))
    refuse('只能对本单位的台账出库')
  takeAllFromStock(world, rows.map(({ id, outNum }) => ({ accountId: id, outNumber: outNum })))
  outbounds(world).push({ ...body as Outbound, id: newId(), enterid: account.enterprise })
}

export const ledgerFamily: Family = (business) => {
  business.post('/accountInbound/save', save)
  business.list('/accountInbound', stock)
  business.post('/accountInbound/queryAccountInboundList', totals)
  business.post('/accountInbound/saveAccountOutbound', saveOutbound)
}

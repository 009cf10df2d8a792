import type { LedgerEntry } from '../../src/records/ledger'
import type { LedgerPick } from '../../src/records/manifest'
import type { Call, Family } from '../api'
import type { World } from '../world'
import dayjs from 'dayjs'
import { add, isQuantity, isWhole, subtract } from '../../src/records/quantities'
import { refuse } from '../api'
import { enterpriseOf } from '../people'
import { barrels, holds, ownRows } from '../rows'
import { newId, table } from '../world'
import { entrySeed, numbersOf, outboundSeed } from './ledgerSeed'

/** An inbound entry as the server keeps it. What its form sent besides these fields stays in it. */
export interface StockEntry extends LedgerEntry {
  xtbh: string
  enterid: string
  enterName: string
  /** Digital identification code. */
  szsbm: string
  /** "1" nothing out yet, "2" partly, "3" all out. */
  status: string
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
  wasteResult: (StockEntry & { outNum: string, packaging: string })[]
}

export const ledger = table(entrySeed)
export const outbounds = table(outboundSeed)

/** Takes a quantity out of an entry's stock; refused beyond what is there. */
export function takeFromStock(world: World, entryId: string, quantity: string | number) {
  const entry = ledger(world).find(({ id }) => id === entryId) ?? refuse('没有找到该入库台账')
  checkQuantity(quantity, entry.unit, '请输入正确的出库量')
  const left = subtract(entry.surplus, quantity)
  if (left < 0)
    refuse(`出库量大于库存量：批次${entry.batchnumber}的库存量为${entry.surplus}`)
  setStock(entry, left)
}

/** Takes all picks, or none when one of them is refused. */
export function takeAllFromStock(world: World, picks: LedgerPick[]) {
  const taken: LedgerPick[] = []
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

/** Returns what was taken. An entry that is no longer kept has no stock to fill. */
export function putBack(world: World, entryId: string, quantity: string | number) {
  const entry = ledger(world).find(({ id }) => id === entryId)
  if (entry)
    setStock(entry, add(entry.surplus, quantity))
}

function setStock(entry: StockEntry, left: number) {
  entry.surplus = String(left)
  entry.status = left === 0 ? '3' : left === Number(entry.inboundnum) ? '1' : '2'
}

/** Above 0: whole barrels, or tonnes with at most 6 decimals. */
function checkQuantity(quantity: unknown, unit: unknown, problem: string) {
  if (!isQuantity(quantity) || Number(quantity) === 0)
    refuse(problem)
  if (String(unit) === barrels && !isWhole(quantity))
    refuse('单位为桶,请输入整数!')
}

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

function demand(body: Record<string, any>, required: Record<string, string>) {
  const missing = Object.keys(required).find(field => !body[field])
  if (missing)
    refuse(required[missing])
}

function save({ world, account, body }: Call) {
  demand(body, requiredOfEntry)
  if (body.createtime > body.intime)
    refuse('产生时间大于入库时间')
  checkQuantity(body.inboundnum, body.unit, '请输入正确的入库量')
  const entry = {
    ...body as StockEntry,
    ...numbersOf(newId(), String(body.wastecode), dayjs()),
    enterid: account.enterprise,
    enterName: enterpriseOf(world, account.enterprise)!.name,
    surplus: String(body.inboundnum),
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
  const inBarrels = rows.filter(({ unit }) => unit === barrels)
  const inTonnes = rows.filter(({ unit }) => unit !== barrels)
  const sums = (field: 'inboundnum' | 'surplus') => `${add(...inTonnes.map(row => row[field]))}吨，${add(...inBarrels.map(row => row[field]))}桶`
  return `入库量：${sums('inboundnum')}；库存量：${sums('surplus')}`
}

function saveOutbound(call: Call) {
  const { world, account, body } = call
  const rows: Outbound['wasteResult'] = body.wasteResult ?? []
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

import type { Facts } from '../../../ui/card/facts'
import type { UserParm } from '../shared/session'
import type { Unit } from '../shared/unit'
import { firstFailure } from '../../../records/checks'
import { inUnit, isQuantity, withUnit } from '../../../records/quantities'

/** The manifest to load, as its list hands it on. */
export interface Chosen {
  zyldbh: string
  wastename: string
  wastecode: string
  planno: string
  /** Unit of its quantities. */
  dw: string
  /** The list that led here. */
  list: string
}

type Quantity = string | number | null | undefined

/** What is known of it, some of it only to one way of loading. */
export interface ToLoad extends Chosen, Partial<Unit> {
  ygzyl?: Quantity
  TransferWasteSYL?: Quantity
  TransferWasteResidualvol?: Quantity
  /** Key of its waste. */
  id?: string
  drivername?: string
  platenumber?: string
  gatherWasteType?: string
  batteriesBrand?: string
  wastetype?: string
  waste?: string
  physical?: string
  dangerouschar?: string
  batchnumber?: string
  derectory?: string
  wasteid?: string
}

export interface Way {
  /** The paths of the unit that loads, and of what it has in store. */
  unit: string
  stock: string
  /** What else the step needs to know of the manifest. */
  asks: string[]
  /** Who drives it is only shown. */
  hasDriver?: boolean
  facts: Facts<ToLoad>
  /** Says what really leaves, and hears what is wrong with that. */
  problemOf?: (sjzyl: string, manifest: ToLoad) => string | undefined
  /** The step that the photos allow, and its record. */
  step: string
  record: (manifest: ToLoad, user: UserParm, sjzyl: string) => object
}

/** Nothing is no number, not even 0. */
const known = (quantity: Quantity) => Number.parseFloat(String(quantity))

/** Why this quantity can't leave. What isn't known refuses nothing. */
export function problemOf(sjzyl: string, TransferWasteSYL: Quantity, TransferWasteResidualvol: Quantity) {
  return firstFailure([
    [!sjzyl, '请填写实际转移量'],
    [(sjzyl.split('.')[1]?.length ?? 0) > 3, '实际转移量限制三位小数'],
    [!isQuantity(sjzyl) || Number(sjzyl) === 0, '请填写实际转移量'],
    [['', 'null'].includes(String(TransferWasteSYL)), '入库量信息不全，无法进行填领'],
    [Number(sjzyl) > known(TransferWasteResidualvol), '实际转移量超出转移计划剩余量，请重新修改转移计划剩余量'],
    [Number(sjzyl) > known(TransferWasteSYL), '该危废库存剩余量不足'],
  ])
}

const facts: Facts<ToLoad> = [
  ['联单编号', 'zyldbh'],
  ['移出单位', 'dwmc'],
  ['废物代码', 'wastecode'],
  ['预计转移量', ({ ygzyl, dw }) => withUnit(ygzyl, dw)],
  ['库存剩余量', ({ TransferWasteSYL, dw }) => withUnit(TransferWasteSYL, dw)],
  ['转移计划剩余量', 'TransferWasteResidualvol', inUnit('吨')],
]

const vehicle: Facts<ToLoad> = [
  ['司机', 'drivername'],
  ['车牌号', 'platenumber'],
]

/** What a producer picked from his ledger leaves it. */
export const fromLedger: Way = {
  unit: '/Chanfeioption/getBaseInfo',
  stock: '/transport/getTransferWasteSYL',
  asks: [],
  facts,
  step: '/transport/transGetStorehouse',
  record: ({ zyldbh }, { userid, mainid, fullname }) => ({ paperno: zyldbh, userid: mainid, username: fullname, enterid: userid }),
}

/** A collection point weighs its batteries when they leave. */
export const fromPoint: Way = {
  unit: '/Gatheroption/getBaseInfo',
  stock: '/transport/getGatherTransferWasteSYL',
  asks: ['/transport/getWsteTypeAndBrand'],
  hasDriver: true,
  facts: [...facts, ['电池类别', 'gatherWasteType'], ['电池品牌', ({ batteriesBrand }) => batteriesBrand || false], ...vehicle],
  problemOf: (sjzyl, { TransferWasteSYL, TransferWasteResidualvol }) => problemOf(sjzyl, TransferWasteSYL, TransferWasteResidualvol),
  step: '/transport/gatherTransGetStorehouse',
  record: ({ wastename, wastecode, id, zyldbh, gatherWasteType, batteriesBrand }, { userid, dwmc }, sjzyl) =>
    ({ ckl: sjzyl, wastename, wastecode, enterId: userid, manifwasteId: id, zyldbh, unitname: dwmc, gatherWasteType, batteriesBrand }),
}

/** Waste that is cleared as it arises was never in store: what leaves is recorded now. */
export const asItArises: Way = {
  ...fromLedger,
  asks: ['/transport/getClearInfo'],
  hasDriver: true,
  facts: [...facts, ['批次', 'batchnumber'], ...vehicle],
  problemOf: (sjzyl, { TransferWasteResidualvol }) => problemOf(sjzyl, undefined, TransferWasteResidualvol),
  step: '/transport/insertClearAccount',
  record: ({ wastename, wastecode, wastetype, waste, physical, dangerouschar, batchnumber, derectory, wasteid, TransferWasteResidualvol, zyldbh }, { userid }, sjzyl) =>
    ({ sjl: sjzyl, wastename, wastecode, wastetype, waste, physical, dangerouschar, batchnumber, derectory, wasteid, enterid: userid, planSurplus: TransferWasteResidualvol, zyldbh }),
}

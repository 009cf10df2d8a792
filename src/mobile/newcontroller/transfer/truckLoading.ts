import type { Facts } from '../../../ui/card/facts'
import type { UserParm } from '../shared/session'
import type { Unit } from '../shared/unit'
import { firstFailure } from '../../../records/checks'
import { inUnit, isQuantity, withUnit } from '../../../records/quantities'

/** The manifest to load, as its list passes it on. */
export interface ChosenManifest {
  zyldbh: string
  wastename: string
  wastecode: string
  planno: string
  /** Unit of its quantities. */
  dw: string
  /** The list that led here. */
  list: string
}

export type Quantity = string | number | null | undefined

/** The manifest with all loaded data; some fields exist only for one variant of the screen. */
export interface LoadingManifest extends ChosenManifest, Partial<Unit> {
  /** The planned quantity, the remaining stock and the remaining quantity of the plan. */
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

/** How the screen differs between producers, collection points and waste that is cleared as it is produced. */
export interface LoadingVariant {
  /** The request paths of the loading unit and of its stock. */
  unitPath: string
  stockPath: string
  /** The request paths of further data that `record` needs. */
  extraPaths: string[]
  /** Driver and vehicle are loaded too, but only to be shown. */
  hasDriver?: boolean
  facts: Facts<LoadingManifest>
  /** Checks the actual quantity. Without this check, the user enters none. */
  problemOf?: (sjzyl: string, manifest: LoadingManifest) => string | undefined
  /** The request path and the record of the step that follows the photos. */
  savePath: string
  record: (manifest: LoadingManifest, user: UserParm, sjzyl: string) => object
}

/** NaN if the quantity is missing, whereas `Number` would give 0. */
const toNumber = (quantity: Quantity) => Number.parseFloat(String(quantity))

/** Why this quantity can't leave. An undefined stock isn't checked, but an empty one is an error. */
export function problemOf(sjzyl: string, TransferWasteSYL: Quantity, TransferWasteResidualvol: Quantity) {
  return firstFailure([
    [!sjzyl, '请填写实际转移量'],
    [(sjzyl.split('.')[1]?.length ?? 0) > 3, '实际转移量限制三位小数'],
    [!isQuantity(sjzyl) || Number(sjzyl) === 0, '请填写实际转移量'],
    [['', 'null'].includes(String(TransferWasteSYL)), '入库量信息不全，无法进行填领'],
    [Number(sjzyl) > toNumber(TransferWasteResidualvol), '实际转移量超出转移计划剩余量，请重新修改转移计划剩余量'],
    [Number(sjzyl) > toNumber(TransferWasteSYL), '该危废库存剩余量不足'],
  ])
}

const facts: Facts<LoadingManifest> = [
  ['联单编号', 'zyldbh'],
  ['移出单位', 'dwmc'],
  ['废物代码', 'wastecode'],
  ['预计转移量', ({ ygzyl, dw }) => withUnit(ygzyl, dw)],
  ['库存剩余量', ({ TransferWasteSYL, dw }) => withUnit(TransferWasteSYL, dw)],
  ['转移计划剩余量', 'TransferWasteResidualvol', inUnit('吨')],
]

const vehicle: Facts<LoadingManifest> = [
  ['司机', 'drivername'],
  ['车牌号', 'platenumber'],
]

/** For producers, who picked the quantities from their ledger when they filed the manifest. */
export const fromLedger: LoadingVariant = {
  unitPath: '/Chanfeioption/getBaseInfo',
  stockPath: '/transport/getTransferWasteSYL',
  extraPaths: [],
  facts,
  savePath: '/transport/transGetStorehouse',
  record: ({ zyldbh }, { userid, mainid, fullname }) => ({ paperno: zyldbh, userid: mainid, username: fullname, enterid: userid }),
}

/** For collection points, which weigh their batteries when they leave. */
export const fromPoint: LoadingVariant = {
  unitPath: '/Gatheroption/getBaseInfo',
  stockPath: '/transport/getGatherTransferWasteSYL',
  extraPaths: ['/transport/getWsteTypeAndBrand'],
  hasDriver: true,
  facts: [...facts, ['电池类别', 'gatherWasteType'], ['电池品牌', ({ batteriesBrand }) => batteriesBrand || false], ...vehicle],
  problemOf: (sjzyl, { TransferWasteSYL, TransferWasteResidualvol }) => problemOf(sjzyl, TransferWasteSYL, TransferWasteResidualvol),
  savePath: '/transport/gatherTransGetStorehouse',
  record: ({ wastename, wastecode, id, zyldbh, gatherWasteType, batteriesBrand }, { userid, dwmc }, sjzyl) =>
    ({ ckl: sjzyl, wastename, wastecode, enterId: userid, manifwasteId: id, zyldbh, unitname: dwmc, gatherWasteType, batteriesBrand }),
}

/** For waste that is cleared as it is produced: it was never in store, so its ledger entry is created now. */
export const fromClearing: LoadingVariant = {
  ...fromLedger,
  extraPaths: ['/transport/getClearInfo'],
  hasDriver: true,
  facts: [...facts, ['批次', 'batchnumber'], ...vehicle],
  problemOf: (sjzyl, { TransferWasteResidualvol }) => problemOf(sjzyl, undefined, TransferWasteResidualvol),
  savePath: '/transport/insertClearAccount',
  record: ({ wastename, wastecode, wastetype, waste, physical, dangerouschar, batchnumber, derectory, wasteid, TransferWasteResidualvol, zyldbh }, { userid }, sjzyl) =>
    ({ sjl: sjzyl, wastename, wastecode, wastetype, waste, physical, dangerouschar, batchnumber, derectory, wasteid, enterid: userid, planSurplus: TransferWasteResidualvol, zyldbh }),
}

import type { Checks } from '../../records/checks'
import type { Edition } from '../../records/editions'
import type { LedgerEntry } from '../../records/ledger'
import { firstFailure } from '../../records/checks'
import { is } from '../../records/codes'
import { now } from '../../records/dates'
import { isQuantity, isWhole } from '../../records/quantities'

/** A quantity entered in the other unit. It is restored when a waste with that unit is chosen, and never sent. */
export const otherUnitQuantity = Symbol('quantity in the other unit')

/** An entry as its form holds it: the servers' `accountInbound`. */
export interface Entry extends LedgerEntry {
  [otherUnitQuantity]?: LedgerEntry['inboundnum']
  yield: string
  productNum: string
  storagecode: string
  facilityName: string
  /** The same name, but only if the user chose the facility themselves. */
  facilityname: string
  facilityNo: string
  sourceData: string
  /** When the draft behind this entry was saved. It identifies the draft. */
  ctime?: number
  /** Gauge readings and photo of a tank. */
  waterLevelBefore?: string
  waterLevelAfter?: string
  upfile?: string
}

export const tankStorage = '贮存罐区'

/** Fields that only the user fills in: the app asks before their input is lost. The form itself presets times, facility and usual handlers. */
export const typedFields = ['inboundnum', 'storage', 'storagelocation', 'sendee', 'packageType', 'packagenum', 'packageCode', 'waterLevelBefore', 'waterLevelAfter', 'upfile'] as const

export function newEntry() {
  const time = now()
  const emptyFields = [
    'storagelocation',
    'yield',
    'storageType',
    'productNum',
    'inboundnum',
    'storage',
    'packageCode',
    'transportPerson',
    'leader',
    'facilityName',
    'facilityNo',
    'storagecode',
    'sendee',
    'packageType',
    'packagenum',
    'facilityname',
    'years',
  ]
  return { intime: time, createtime: time, sourceData: 'APP', ...Object.fromEntries(emptyFields.map(field => [field, ''])) }
}

/** The record to send. Gauge readings are dropped unless the waste is stored in a tank. */
export function recordOf(entry: Entry, isDraft: boolean) {
  const clearedReadings = entry.storageType === tankStorage ? {} : { waterLevelBefore: undefined, waterLevelAfter: undefined, upfile: undefined }
  return { ...entry, ...clearedReadings, sourceData: isDraft ? '离线' : entry.sourceData, tc: '0', datas: 'APP' }
}

/** Why an entry can't be saved: the first check that fails. A tank's photo may be missing, although the form marks it as required. */
export function problemOf(entry: Partial<Entry>, edition: Edition) {
  const { waterLevelBefore: before, waterLevelAfter: after } = entry
  const isTank = entry.storageType === tankStorage
  const checks: Checks = [
    [entry.createtime! > entry.intime!, '产生时间大于入库时间'],
    [!entry.wastecode, '请选择危险废物'],
    [!entry.inboundnum, '请填写入库量'],
    [!entry.sendee, '请填写贮存部门经办人'],
    [!entry.leader, '请填写产生部门经办人'],
    [!entry.transportPerson, '请填写运送部门经办人'],
    [!entry.facilityName, '请选择生产设施'],
    [!isQuantity(entry.inboundnum), '请输入正确的入库量'],
    [is(entry.dw, 2) && !isWhole(entry.inboundnum), '单位为桶,请输入整数!'],
    [!entry.storageType, '请选择贮存设施'],
    [!entry.packageType, '请选择包装类型'],
    [!isQuantity(entry.packagenum), '请输入正确的包装数量'],
  ]
  const checksInDunmar: Checks = [
    [isTank && !!before && !isQuantity(before), '请输入正确的入库前液位计读数'],
    [!entry.storagelocation, '请选择贮存库位'],
    [isTank && !!after && !isQuantity(after), '请输入正确的入库后液位计读数'],
    [isTank && !!before && !!after && Number(before) > Number(after), '入库后液位计读数应大于等于入库前液位计读数'],
  ]
  return firstFailure([...checks, ...edition === 'dunmar' ? checksInDunmar : []])
}

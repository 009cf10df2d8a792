import type { Edition } from '../../records/editions'
import type { MedicalEntry } from '../../records/medicalEntry'
import type { Waste } from '../../records/waste'
import { firstFailure } from '../../records/checks'
import { is } from '../../records/codes'
import { now } from '../../records/dates'
import { isQuantity, isWhole, multiply, round } from '../../records/quantities'
import { AppType } from '../../shell/settings'

/** The fields of an entry's form. */
export type Entry = Omit<MedicalEntry, 'pkId' | 'batchnumber' | 'surplus'>

export function newEntry(waste?: Waste | null): Entry {
  const time = now()
  return {
    wastename: waste?.wasteName ?? '',
    wastecode: waste?.wasteCode ?? '',
    wastetype: waste?.wasteType ?? '',
    waste: waste?.waste ?? '',
    physical: waste?.physical ?? '',
    dangerouschar: waste?.dangerousChar ?? '',
    unit: waste?.unit ?? '',
    intime: time,
    productTime: time,
    inboundnum: '',
    yield: '',
    storage: '',
    storageType: '',
    storagelocation: '',
    sourceDepartment: '',
    leader: '',
    packageType: '',
    packagenum: '',
    wasteFrom: '1',
    sourceData: 'APP',
  }
}

/** One edition weighs medical waste in kilograms. Barrels are counted everywhere. */
export const isInKilograms = ({ unit }: Pick<Entry, 'unit'>, edition: Edition) => edition === AppType.OSTREL && !is(unit, 2)

/** The record to send, with its quantity in tonnes or barrels. */
export function recordOf(entry: Entry, edition: Edition): Entry {
  const quantity = isInKilograms(entry, edition) ? round(multiply(entry.inboundnum, '0.001'), 6).toFixed(6) : entry.inboundnum
  return { ...entry, inboundnum: quantity, yield: quantity }
}

/** Why an entry can't be saved: the first check that fails. */
export function problemOf({ unit, inboundnum, packagenum, ...entry }: Entry) {
  return firstFailure([
    [!entry.wastename, '请选择危险废物'],
    [!inboundnum, '请填写入库量'],
    [!entry.packageType, '请选择包装类型'],
    [!packagenum, '请填写包装数量'],
    [!entry.leader, '请填写负责人'],
    [!entry.storagelocation, '请填写贮存位置'],
    [!entry.sourceDepartment, '请填写来源部门'],
    [!isQuantity(inboundnum), '请输入正确的入库量'],
    [is(unit, 2) && !isWhole(inboundnum), '单位为桶,请输入整数!'],
    [!isQuantity(packagenum), '请输入正确的包装数量'],
  ])
}

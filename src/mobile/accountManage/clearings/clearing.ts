import type { Clearing } from '../../../records/clearing'
import type { Waste } from '../../../records/waste'
import dayjs from 'dayjs'
import { firstFailure } from '../../../records/checks'
import { is } from '../../../records/codes'
import { now } from '../../../records/dates'
import { isQuantity, isWhole } from '../../../records/quantities'
import { wasteFields } from '../../../records/waste'

/** A record as its form holds and sends it. */
interface NewClearing extends Clearing {
  years: number
  /** The method of the enterprise's own disposal facility, if the waste names one. */
  dealWay?: string
  disposalNo?: string
}

export function newClearing(waste: Waste | null): NewClearing {
  const { dw, ...fields } = wasteFields(waste ?? {} as Waste)
  return {
    ...fields,
    unit: dw,
    wasteId: waste?.id ?? '',
    years: dayjs().year(),
    intime: now(),
    inboundnum: '',
    packaging: '',
    packagenum: '',
    producePerson: '',
    facilityName: '',
    facilityNo: '',
  }
}

/** Why a record can't be saved: the first check that fails. The production facility may be missing, although the form marks it as required. */
export function problemOf({ wasteId, inboundnum, packaging, producePerson, packagenum, unit }: Clearing) {
  return firstFailure([
    [!wasteId, '请选择危险废物'],
    [!inboundnum, '请填写产生量'],
    [!packaging, '请填写包装/容器'],
    [!producePerson, '请填写产生部门经办人'],
    [!packagenum, '请填写容器/包装数量'],
    [!isQuantity(inboundnum), '请输入正确的出库量'],
    [is(unit, 2) && !isWhole(inboundnum), '单位为桶,请输入整数!'],
  ])
}

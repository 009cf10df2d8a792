import type { Manifest } from '../../records/manifest'
import type { Reception } from './reception'
import { firstFailure } from '../../records/checks'
import { is } from '../../records/codes'
import { nowAfter } from '../../records/dates'
import { isQuantity, isWhole } from '../../records/quantities'
import { emptyReception, isRefused } from './reception'

/** The reception of one waste of a manifest, as it is sent. */
export interface SingleReception extends Reception {
  tranManifwasteId: string
  tranManifestId: string
  receptiontime: string
}

export function newSingleReception({ id, wasteid, arrivetime }: Manifest): SingleReception {
  return { tranManifwasteId: wasteid!, tranManifestId: id, receptiontime: nowAfter(arrivetime), ...emptyReception() }
}

/** Why the waste can't be received: the first check that fails. Medical waste needs no facility in a remote warehouse. */
export function problemOf(reception: SingleReception, { status, unit, dataSource }: Manifest, isWarehouse: boolean) {
  const { receptionopinion, receptionmass, packnum } = reception
  const isMedical = is(dataSource, 6)
  const needsFacility = !(isMedical && isWarehouse)
  if (!isMedical && !is(status, 4))
    return '请先结束运输再进行办结'
  if (!receptionopinion)
    return '请选择接收意见'
  if (isRefused(reception)) {
    return firstFailure([
      [!reception.discrepancies, '请选择是否存在重大差异'],
      [!reception.differdescription, '请填写差异描述'],
    ])
  }
  return firstFailure([
    [!reception.receptionaim, '请选择接收目的'],
    [is(unit, 2) && !isWhole(receptionmass), isMedical ? '单位为桶,请输入整数!' : '单位为桶，请输入整数!'],
    [!receptionmass, '请填写接收量'],
    [!isQuantity(receptionmass), '接受量格式错误'],
    [needsFacility && !reception.disposaltype, '请选择利用处置方式'],
    [needsFacility && !reception.facilityid, isMedical ? '请选择贮存设施' : '请选择利用处置设施'],
    [!reception.packtype, '请选择包装类型'],
    [!packnum, '请输入包装数量'],
    [!(isMedical ? isQuantity : isWhole)(packnum), '请输入正确的包装数量'],
    [!reception.selfwastename, '请输入废物简称'],
  ])
}

const wasteFields = ['paperno', 'wastename', 'wastecode', 'wastetype', 'waste', 'physical', 'dangerouschar', 'outnum', 'unit', 'planwasteid'] as const

/** The record for medical waste holds the received values twice: directly, and again as a waste line of the manifest. */
export function medicalRecordOf({ tranManifwasteId, tranManifestId, ...reception }: SingleReception, manifest: Manifest) {
  const received = { ...reception, ...Object.fromEntries(wasteFields.map(field => [field, manifest[field]])) }
  return { tranManifwasteId, tranManifestId, ...received, tranManifwaste: [{ id: tranManifwasteId, ...received }] }
}

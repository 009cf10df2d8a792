import type { Code, Manifest } from '../../records/manifest'
import type { Reception } from './reception'
import { firstFailure } from '../../records/checks'
import { nowAfter } from '../../records/dates'
import { is } from '../../records/manifest'
import { isQuantity, isWhole } from '../../records/quantities'
import { emptyReception, isRefused } from './reception'

/** The reception of a manifest's one waste, as it is sent. */
export interface SingleReception extends Reception {
  tranManifwasteId: string
  tranManifestId: string
  receptiontime: string
}

/** A manifest as its list gives it here, with its one waste. */
export interface SingleWasteManifest extends Manifest {
  wasteid: string
  wastetype: string
}

export function newSingleReception({ id, wasteid, arrivetime }: SingleWasteManifest): SingleReception {
  return { tranManifwasteId: wasteid, tranManifestId: id, receptiontime: nowAfter(arrivetime), ...emptyReception() }
}

/** Stands for a message where the form answers by itself. */
export const unanswered = 'no discrepancy chosen'

/** Why the waste can't be received: the first check that fails. */
export function problemOf(reception: SingleReception, unit?: Code) {
  const { receptionopinion, receptionmass, discrepancies, packnum } = reception
  if (!receptionopinion)
    return '请选择接收意见'
  if (isRefused(reception)) {
    return firstFailure([
      [!discrepancies, '请选择是否存在重大差异'],
      [!reception.differdescription, '请填写差异描述'],
    ])
  }
  return firstFailure([
    [!reception.receptionaim, '请选择接收目的'],
    [is(unit, 2) && !isWhole(receptionmass), '单位为桶，请输入整数!'],
    [!receptionmass, '请填写接收量'],
    [!isQuantity(receptionmass), '接受量格式错误'],
    [!discrepancies, unanswered],
    [!reception.disposaltype, '请选择利用处置方式'],
    [!reception.facilityid, '请选择利用处置设施'],
    [!reception.packtype, '请选择包装类型'],
    [!packnum, '请输入包装数量'],
    [!isWhole(packnum), '请输入正确的包装数量'],
    [!reception.selfwastename, '请输入废物简称'],
  ])
}

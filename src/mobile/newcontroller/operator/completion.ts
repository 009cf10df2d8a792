import type { Code } from '../../../records/codes'
import { firstFailure } from '../../../records/checks'
import { is } from '../../../records/codes'
import { isQuantity, isWhole, unitName } from '../../../records/quantities'

export function newReception() {
  return {
    receptionopinion: '',
    receptionaim: '',
    receptionmass: '',
    receptiontime: '',
    discrepancies: '',
    disposaltype: '',
    differdescription: '',
    facilityid: '',
    facilityname: '',
    packtype: '',
    packnum: '',
  }
}

export type Reception = ReturnType<typeof newReception>

export const accepted = '0'

export const opinions = [{ code: accepted, value: '接受' }, { code: '1', value: '拒收' }]
export const aims = [{ code: '1', value: '利用' }, { code: '2', value: '处置' }, { code: '3', value: '贮存' }]

export const exceptionReasons = { 0: '数量差异过大', 1: '废物种类不符', 2: '包装损坏', 3: '其他原因' }

/** For refused waste, drops what was filled in for its acceptance. */
export function receptionOf(form: Reception): Reception {
  const { receptionopinion, receptionmass, receptiontime, discrepancies, differdescription } = form
  return receptionopinion === accepted ? form : { ...newReception(), receptionopinion, receptionmass, receptiontime, discrepancies, differdescription }
}

const decimalsOf = (quantity: string) => quantity.split('.')[1]?.length ?? 0
/** The quantity is optional; barrels must be a whole number. */
const isInvalidQuantity = (quantity: string, unit: Code) => quantity !== '' && !(unitName(unit) === '桶' ? isWhole : isQuantity)(quantity)

/** Why the waste can't be received or refused like this. */
export function problemOf(form: Reception, unit: Code) {
  if (!form.receptionopinion)
    return '请选择接收意见'
  return firstFailure(form.receptionopinion === accepted
    ? [
        [decimalsOf(form.receptionmass) > 6, '接收数量限制6位小数'],
        [isInvalidQuantity(form.receptionmass, unit), '请填写正确的接收数量'],
        [!form.receptionaim, '请选择接收目的'],
        [!form.disposaltype, '请选择利用处置方式'],
        [!form.facilityid, '请选择设施'],
        [!form.packtype, '请选择包装类型'],
        [!form.packnum, '请选择包装个数'],
        [!isWhole(form.packnum), '请输入正确的包装数量'],
      ]
    : [
        [!form.discrepancies, '请选择是否存在重大差异'],
        [!form.differdescription, '请填写差异描述'],
        [!is(form.receptionmass, 0), '拒收时，接收量请填写 0'],
      ])
}

/** This quantity is always in tonnes, whatever the manifest's unit. */
export function abnormalProblemOf(confirmoutnum: string) {
  return firstFailure([
    [decimalsOf(confirmoutnum) > 3, '接收数量限制三位小数'],
    [confirmoutnum !== '' && !isQuantity(confirmoutnum), '请填写正确的接收数量'],
  ])
}

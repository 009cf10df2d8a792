import { firstFailure } from '../../../records/checks'
import { isWhole, toDecimalString } from '../../../records/quantities'

export interface Filing {
  enterid: string
  dangerouschar: string
  physical: string
  containertype: string
  packagenumber: string
  isgreen: string
}

/** Why the manifest can't be filed. */
export function problemOf(ygycl: number, surplus: string | number | undefined, form: Filing) {
  return firstFailure([
    [!ygycl, '请选择移出量'],
    [decimalsOf(ygycl) > 6, '移出量限制6位小数'],
    [ygycl > Number.parseFloat(String(surplus)), '移出量应少于当前剩余转移量'],
    [!form.enterid, '请选择运输单位'],
    [!form.dangerouschar, '请选择性质'],
    [!form.physical, '请选择形态'],
    [!form.containertype, '请选择包装类型'],
    [!isWhole(form.packagenumber), '请填写包装个数'],
    [!form.isgreen, '请选择运输方式'],
  ])
}

const decimalsOf = (quantity: number) => toDecimalString(quantity).split('.')[1]?.length ?? 0

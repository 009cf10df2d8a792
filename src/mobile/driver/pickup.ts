import type { Manifest } from '../../records/manifest'
import { firstFailure } from '../../records/checks'
import { add, isQuantity } from '../../records/quantities'

/** A manifest of medical waste that waits to be fetched. */
export interface Waiting extends Manifest {
  /** How much of it the driver takes; only of a single manifest can that be less than was filed. */
  removnum: string
}

/** What is taken altogether. */
export function trannum(chosen: Waiting[]) {
  return chosen.length === 1 ? chosen[0].removnum : add(...chosen.map(({ outnum }) => outnum))
}

/** Why what was chosen can't be fetched. */
export function problemOf(chosen: Waiting[]) {
  const single = chosen.length === 1 ? chosen[0] : undefined
  return firstFailure([
    [!chosen.length, '请选择要出库的联单'],
    [!!single && (!isQuantity(single.removnum) || !Number(single.removnum)), '请输入正确的出库量且出库量不能为0'],
    [!!single && Number(single.removnum) > Number(single.outnum), '实际移出量大于转移量'],
  ])
}

import type { Manifest } from '../../records/manifest'
import { firstFailure } from '../../records/checks'
import { add, isQuantity } from '../../records/quantities'

/** A manifest of medical waste that waits to be picked up. */
export interface WaitingManifest extends Manifest {
  /** How much the driver takes. It can be less than was filed only if a single manifest is chosen. */
  removnum: string
}

/** The total quantity that is picked up. */
export function trannum(chosen: WaitingManifest[]) {
  return chosen.length === 1 ? chosen[0].removnum : add(...chosen.map(({ outnum }) => outnum))
}

/** Why the chosen manifests can't be picked up. */
export function problemOf(chosen: WaitingManifest[]) {
  const single = chosen.length === 1 ? chosen[0] : undefined
  return firstFailure([
    [!chosen.length, '请选择要出库的联单'],
    [!!single && (!isQuantity(single.removnum) || !Number(single.removnum)), '请输入正确的出库量且出库量不能为0'],
    [!!single && Number(single.removnum) > Number(single.outnum), '实际移出量大于转移量'],
  ])
}

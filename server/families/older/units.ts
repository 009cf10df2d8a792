import type { World } from '../../world'
import { fullNameOf } from '../../areas'
import { enterpriseOf } from '../../people'

/** A unit under the names of the older interface. */
export function unitOf(world: World, key: string) {
  const { id, name, area, address, contact, phone } = enterpriseOf(world, key)!
  return { qybh: id, dwmc: name, szqy: fullNameOf(area), dwdz: address, lxr: contact, lxdh: phone }
}

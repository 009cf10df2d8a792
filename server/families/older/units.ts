import type { World } from '../../world'
import { fullNameOf } from '../../areas'
import { enterpriseOf } from '../../people'

/** A unit with the field names of the older API. */
export function unitOf(world: World, key: string) {
  const { id, name, area, address, contact, phone } = enterpriseOf(world, key)!
  return { qybh: id, dwmc: name, szqy: fullNameOf(area), dwdz: address, lxr: contact, lxdh: phone }
}

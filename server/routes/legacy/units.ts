import type { Database } from '../../db'
import { fullNameOf } from '../../areas'
import { enterpriseOf } from '../../people'

/** A unit with the field names of the legacy API. */
export function unitOf(db: Database, key: string) {
  const { id, name, area, address, contact, phone } = enterpriseOf(db, key)!
  return { qybh: id, dwmc: name, szqy: fullNameOf(area), dwdz: address, lxr: contact, lxdh: phone }
}

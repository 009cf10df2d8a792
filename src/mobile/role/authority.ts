import type { AreaNode } from '../../records/areas'

interface Seat {
  dwszsf?: string
  dwszcs?: string
  dwszqx?: string
}

/** The environmental authority that an enterprise answers to, named after the area where it stands. */
export function authorityOf(enterprise: Seat | null, areas: AreaNode[]) {
  let level = areas
  let name = ''
  for (const code of [enterprise?.dwszsf, enterprise?.dwszcs, enterprise?.dwszqx]) {
    const area = level.find(({ value }) => value === code)
    name += area?.label ?? ''
    level = area?.children ?? []
  }
  return `${name}生态环境局`
}

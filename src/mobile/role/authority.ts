import type { AreaNode } from '../../records/areas'
import { namesOf } from '../../records/areas'

export interface EnterpriseArea {
  dwszsf?: string
  dwszcs?: string
  dwszqx?: string
}

/** The environmental authority that an enterprise answers to, named after the area where it stands. */
export function authorityOf({ dwszsf, dwszcs, dwszqx }: EnterpriseArea, areas: AreaNode[]) {
  return `${namesOf(areas, [dwszsf, dwszcs, dwszqx]).join('')}生态环境局`
}

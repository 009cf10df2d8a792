import { numbersToStrings } from './codes'

/** An enterprise that the registration of an account finds in the national register. */
export interface RegisteredEnterprise {
  qyid: string
  dwmc: string
  /** Organization or unified social credit code. */
  zzjgdm: string
  dwdz: string
  /** Legal representative. */
  fddbr: string
  lxr: string
  lxrsj: string
  /** Code of its county. */
  dwszqx: string
  /** Class of industry. */
  hyfl4: string
}

/** What the registration sends of an enterprise. */
export function enterInfoOf(enterprise: RegisteredEnterprise) {
  return numbersToStrings({
    unitName: enterprise.dwmc,
    zzjgdm: enterprise.zzjgdm,
    qhmc: '',
    dwdz: enterprise.dwdz,
    linkman: enterprise.lxr,
    phone: enterprise.lxrsj,
    areaCode: enterprise.dwszqx,
    hylb: enterprise.hyfl4,
    qyid: enterprise.qyid,
  })
}

export type EnterInfo = ReturnType<typeof enterInfoOf>

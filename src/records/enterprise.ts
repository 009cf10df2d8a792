import type { Code } from './codes'
import { is } from './codes'

/** An enterprise in the register: the servers' `tEntEnterprise`. The fields that begin with `sf` are "1" or empty. */
export interface Enterprise {
  qybh: string
  dwmc: string
  /** Unified social credit code. */
  tyshxydm: string
  /** Organisation code. */
  zzjgdm: string
  /** Where it works, then where it is registered: province, city, county. */
  dwszsf: string
  dwszcs: string
  dwszqx: string
  zcsf: string
  zccs: string
  zcqx: string
  dwdz: string
  zcdz: string
  jd: string
  wd: string
  /** Its industry, from the broadest class to the narrowest. */
  hyfl1: string
  hyfl2: string
  hyfl3: string
  hyfl4: string
  /** "0" large to "2" small. */
  qygm: string
  fddbr: string
  lxr: string
  lxrsj: string
  /** The person responsible for environmental technology. */
  hjjsfzr: string
  lxrdh: string
  /** Management category: "0" key supervision, "1" simplified, "2" registered, "3" or empty none. */
  gllb: Code
  hpwj: string
  pwwj: string
  /** Producer of hazardous, medical, general industrial waste. */
  sfwfcsy: string
  sfyfcsy: string
  sfybgycsy: string
  /** Operator, operator that is exempt from a permit. */
  sfwfjy: string
  sfhmwfjy: string
  /** Transport unit. */
  sfwfys: string
  /** Transfer point of batteries. */
  sfdcjzzyd: string
}

type SharedFields = 'qybh' | 'dwmc' | 'zzjgdm' | 'dwszsf' | 'dwszcs' | 'dwszqx' | 'dwdz' | 'jd' | 'wd' | 'hyfl3' | 'hyfl4' | 'fddbr' | 'lxr' | 'lxrsj' | 'gllb' | Kind

/** An enterprise in the national register, which numbers the management categories from "1" and has the credit code in `zzjgdm`. */
export interface NationalEnterprise extends Pick<Enterprise, SharedFields> {
  /** Name of its industry's broadest class. */
  lbmc1: string
}

const kinds = {
  sfwfcsy: '危废产生源',
  sfwfys: '运输单位',
  sfybgycsy: '一般工业产生源',
  sfyfcsy: '医废产生源',
  sfwfjy: '危废经营',
  sfhmwfjy: '豁免经营',
}

type Kind = keyof typeof kinds

/** The kinds by which a register is searched; `mark` is the field that is "1" for the kind. */
export const enterpriseTypes: { code: string, value: string, mark: Exclude<Kind, 'sfhmwfjy'> }[] = [
  { code: '0', value: '危废企业', mark: 'sfwfcsy' },
  { code: '1', value: '医废企业', mark: 'sfyfcsy' },
  { code: '2', value: '一般工业企业', mark: 'sfybgycsy' },
  { code: '3', value: '经营企业', mark: 'sfwfjy' },
  { code: '4', value: '运输企业', mark: 'sfwfys' },
]

/** The names of an enterprise's kinds. */
export function kindsOf(enterprise: Pick<Enterprise, Kind>) {
  return Object.entries(kinds)
    .filter(([mark]) => is(enterprise[mark as Kind], 1))
    .map(([, name]) => name)
    .join(' ')
}

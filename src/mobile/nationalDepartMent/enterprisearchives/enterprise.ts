import { areaLabels } from '../../../shell/codes'

/** An enterprise in the nation's register. Marks are "1" where they apply. */
export interface NationalEnterprise {
  qybh: string
  dwmc: string
  zzjgdm: string
  fddbr: string
  /** Name of its industry. */
  lbmc1: string
  dwszsf: string
  dwszcs: string
  dwszqx: string
  gllb: string
  lxr: string
  lxrsj: string
  dwdz: string
  sfwfcsy: string
  sfwfys: string
  sfybgycsy: string
  sfyfcsy: string
  sfwfjy: string
  sfhmwfjy: string
}

export const categories = { 1: '危险废物环境重点监管单位', 2: '危险废物环境简化监管单位', 3: '危险废物环境登记监管单位' }

/** The area of an enterprise in words. */
export const arename = ({ dwszsf, dwszcs, dwszqx }: Pick<NationalEnterprise, 'dwszsf' | 'dwszcs' | 'dwszqx'>) => areaLabels(dwszsf, dwszcs, dwszqx).join(' ')

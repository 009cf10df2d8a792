/** An operating permit in the national register. */
export interface NationalPermit {
  xkzbh: string
  xtbh: string
  /** Its holder. */
  qybh: string
  dwmc: string
  fddbr: string
  lxrxm: string
  lxrdh: string
  fzjg: string
  ccfzrq: string
  fzrq: string
  yxqksqr: string
  yxqjsrq: string
  jydwlb: string
  hzjygm: string
  fwlb: string
  czfs: string
  /** "1": in force. */
  qybz: string
  ssdz: string
  zs: string
  ssjd: string
  sswd: string
}

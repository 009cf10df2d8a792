import { is } from '../../../records/codes'

/** A producer's request to move waste to another province, in the national register. */
export interface NationalRequest {
  zyjhbh: string
  sqrq: string
  /** Names of the two provinces. */
  ycdwszsfmc: string
  jsdwszsfmc: string
  wfycdwmc: string
  wfycdwlxr: string
  fwycdwlxrsj: string
  wfycdwdz: string
  jsdwmc: string
  jsdwlxr: string
  jsdwlxrsj: string
  jsdwxkzbh: string
  manageExpiryDate: string
  jsdwdz: string
  sqhfrq: string
  ksrq: string
  jsrq: string
  zt: string
}

/** In the order in which they are offered. */
export const statuses = [
  { code: '21', value: '待商请' },
  { code: '22', value: '商请驳回' },
  { code: '23', value: '商请同意' },
  { code: '20', value: '注销' },
  { code: '24', value: '部分同意' },
]

export const statusName = (zt: string) => statuses.find(({ code }) => is(zt, code))?.value

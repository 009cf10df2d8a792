import type { User } from '../../shell/session'
import { is } from '../../records/codes'

/** An enterprise of the assessment list, with its last assessor. */
export interface EnterpriseRow {
  enterId: string
  dwmc: string
  szsf?: string
  szcs?: string
  szqx?: string
  /** The area, in case the three names above are empty. */
  adress?: string
  /** Street and number. */
  dwdz?: string
  homeAddress?: string
  zzjgdm?: string
  hylb?: string
  sfzd?: string
  pgr?: string | null
  /** Empty where the enterprise assessed itself. */
  pgbm?: string | null
  pgrId?: string | null
  /** The kind of enterprise; empty until this year's basic information is filled in. */
  qylx?: string | null
  /** "1" once this year's basic information is submitted. */
  tbzt?: string | null
}

/** Checklists and the task push have wordings of their own. */
export const enterpriseKinds: Record<string, string> = { 1: '重点产废单位', 2: '经营单位', 3: '其他产废单位' }

export const areaNamesOf = ({ szsf, szcs, szqx }: Partial<EnterpriseRow>) => [szsf, szcs, szqx].filter(Boolean)

export function assessorText({ pgr, pgbm, pgrId }: EnterpriseRow) {
  if (pgbm)
    return `${pgr ?? ''}/${pgbm}评估`
  return pgrId ? '企业自评' : ''
}

/** Once somebody has assessed an enterprise, only they and the enterprise itself may continue. */
export const canFillIn = ({ pgrId, pgr }: EnterpriseRow, { id, type }: User) => !pgrId || !pgr || is(pgrId, id) || is(type, 0)

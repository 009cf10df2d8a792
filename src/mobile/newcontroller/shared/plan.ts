/** A plan by which waste may be handed over. */
export interface Plan {
  zyjhbh: string
  jydw: string
  ksrq: string
  jsrq: string
  /** Tonnes that it still allows. */
  surplus: string | number
}

export interface PlanWaste {
  id: string
  fwmc: string
  fwdm: string
  surplus: string | number
  disposal: string
}

/** A waste of a plan with one of the transport units that may carry it. */
export interface PlanOffer extends PlanWaste {
  planwasteid: string
  zyjhbh: string
  jydw: string
  reason: string
  physical: string
  dangerouschar: string
  gatherwastetype: string
  plantype: string
  /** Id of the producer. */
  cfqyid: string
  /** Id and name of the transport unit. */
  enterid: string
  ysdwmc: string
}

/** The purposes for which waste is handed over. */
export const reasons: Record<string, string> = { 0: '中转贮存', 1: '利用', 2: '处置', 3: '处理' }

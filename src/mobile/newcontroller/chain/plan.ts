import type { Facts } from '../../../ui/card/facts'
import { changeYearValue } from '../../../records/dates'

/** A plan that names the transport unit. */
export interface CarriedPlan {
  zyjhbh: string
  csdwmc: string
  jydw: string
  ksrq: string
  jsrq: string
}

export const planFacts: Facts<CarriedPlan> = [
  ['产废单位', 'csdwmc'],
  ['经营单位', 'jydw'],
  ['开始日期', 'ksrq', changeYearValue],
  ['结束日期', 'jsrq', changeYearValue],
]

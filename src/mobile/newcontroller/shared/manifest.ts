import type { Facts } from '../../../ui/card/facts'
import { timeText } from '../../../records/dates'

/** A manifest as the older lists have it. */
export interface ManifestRow {
  zyldbh: string
  zyjhbh: string
  /** Its stage. */
  shzt: string
  tlsj: string
  csdwmc: string
  jsdwmc: string
  ysdwmc: string
  fwmc: string
  fwdm: string
  /** With its unit. */
  ycl: string
  /** That unit: "2" barrels, else tonnes. */
  dw: string
  sjxm?: string
  cph?: string
}

export const manifestFacts: Facts<ManifestRow> = [
  ['废物名称', 'fwmc'],
  ['转移量', 'ycl'],
  ['运输单位', 'ysdwmc'],
  ['填领时间', 'tlsj', timeText],
]

/** For operators, who need to see first whose waste it is. */
export const arrivalFacts: Facts<ManifestRow> = [['移出单位', 'csdwmc'], ...manifestFacts]

/** The additional fields of a single manifest; those of later stages are missing. */
export interface ManifestDetails extends ManifestRow {
  yyxm?: string
  cysj?: string
  zcsj?: string
  kssj?: string
  jssj?: string
  bjsj?: string
  jsl?: string
  yctj?: string
}

export const detailFacts: Facts<ManifestDetails> = [
  ['转移计划编号', 'zyjhbh'],
  ['移出单位', 'csdwmc'],
  ['接受单位', 'jsdwmc'],
  ['运输单位', 'ysdwmc'],
  ['废物名称', 'fwmc'],
  ['废物代码', 'fwdm'],
  ['转移量', 'ycl'],
  ['司机', 'sjxm'],
  ['押运员', 'yyxm'],
  ['车牌号', 'cph'],
  ['填领时间', 'tlsj', timeText],
  ['接单时间', 'cysj', timeText],
  ['装车时间', 'zcsj', timeText],
  ['开始运输时间', 'kssj', timeText],
  ['结束运输时间', 'jssj', timeText],
  ['办结时间', 'bjsj', timeText],
  ['接收量', 'jsl'],
  ['差异说明', 'yctj'],
]

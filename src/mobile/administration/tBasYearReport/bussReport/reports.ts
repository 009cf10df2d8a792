import type { Facts } from '../../../../ui/card/facts'
import type { ReportRecord } from '../audits'
import dayjs from 'dayjs'
import { is } from '../../../../records/codes'
import { add, round, unitName } from '../../../../records/quantities'
import { isAuditedBy } from '../../../../records/reportAudits'
import { initProvince } from '../../../../shell/codes'
import { currentUser } from '../../../../shell/session'
import { serverInfo } from '../../../../shell/settings'

export type Line = Record<string, string>

export const permitTypes = {
  3: '医疗废物经营许可证',
  4: '危险废物收集经营许可证',
  5: '豁免经营许可证',
  7: '危险废物处置利用许可证',
  8: '虚拟经营许可证',
}
export const monthStates = { 0: '未提交', 1: '已提交' }
export const yearStates = { 0: '暂存', 1: '已提交，待审核', 4: '县级通过，待审核', 3: '县级不通过', 6: '市级通过', 7: '市级不通过' }

export const areaOf = ({ provincecode, citycode, countrycode }: ReportRecord) => initProvince(provincecode, citycode, countrycode)

/** The quantity calculated from the ledgers, and below it the one that the operator entered. */
export function autoAndManual(field: string, automatic = `${field}Auto`) {
  return (row: Record<string, unknown>) =>
    `自动计算：${row[automatic] ?? ''}\n手动填报：${row[field] ?? ''}`
}

/** The type of a facility, derived from its method code. */
export const facilityKind = (method?: string) => method?.includes('R') ? '利用设施' : '处置设施'

type Sum = [label: string, automatic: string, filledIn: string, field: string]

const sums: Sum[] = [
  ['上月遗留贮存总量(吨)', 'zdylzczl', 'ylzczl', 'lastmonthremain'],
  ['本月接收总量(吨)', 'zdjszl', 'jszl', 'num'],
  ['本月自利用处置总量(吨)', 'zdzczzl', 'zczzl', 'realutilizescale'],
  ['本月委托利用处置总量(吨)', 'zdwtzl', 'wtzl', 'transoutNum'],
  ['本月底累计贮存总量(吨)', 'zdljzcl', 'ljzcl', 'realstorenum'],
]

export const totalFacts: Facts<Record<string, number>> = sums.map(([label, automatic, filledIn]) => [label, autoAndManual(filledIn, automatic)])

/** The totals of a month's wastes in tonnes. Wastes counted in barrels are left out. */
export function totalsOf(lines: Line[]): Record<string, number> {
  const weighed = lines.filter(({ unit }) => unitName(unit) === '吨')
  const total = (field: string) => round(add(...weighed.map(line => line[field])), 6)
  return Object.fromEntries(sums.flatMap(([, automatic, filledIn, field]) => [[automatic, total(`${field}Auto`)], [filledIn, total(field)]]))
}

/** A monthly report can be rejected for up to a year after its month. */
export function canReject({ status, year, month }: ReportRecord, today = dayjs()) {
  return is(status, 1) && !dayjs(new Date(Number(year), Number(month) - 1)).isBefore(today.startOf('month').subtract(1, 'year'))
}

/** Reports of past years are audited from January to March. */
export function isAuditTime({ applyFlag, year }: ReportRecord, today = dayjs()) {
  return is(applyFlag, 1) && !(Number(year) < today.year() && today.month() > 2)
}

/** The province's own office makes the second of the two audits, the other offices the first. */
export function canAudit({ status }: ReportRecord) {
  return isAuditedBy('operatorsInTwoSteps', status, currentUser().homeAddress === serverInfo.ownprovince ? 'city' : 'county')
}

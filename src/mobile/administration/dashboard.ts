import dayjs from 'dayjs'
import { watch } from 'vue'
import { is } from '../../records/codes'
import { datePattern, today } from '../../records/dates'
import { multiply, round, subtract } from '../../records/quantities'
import { $webhttp } from '../../shell/http'
import { AppType, isEdition } from '../../shell/settings'
import { useQuery } from '../../ui/page/useQuery'

export interface Period {
  starttime: string
  endtime: string
}

export interface Query extends Period {
  /** "yyyy-MM"; empty where no month can be chosen. */
  sumMonth: string
  /** "1" by month, "2" by date range. */
  type: string
}

/** One figure of the dashboard, and where it comes from. */
export interface Figure {
  label: string
  path: string
  /** The response field with the quantity. Without it, the response itself is a number of enterprises. */
  field?: string
  unitField?: string
}

interface Amount {
  value: string | number
  unit: string
}

/** The figures of each ledger: the current state, and the sums of a period. */
export const ledgers: Record<string, { current: Figure[], inPeriod: Figure[] }> = {
  危废台账: {
    current: [
      { label: '危废企业家数', path: '/tEntEnterprise/getDangerousEntNum' },
      { label: '当前贮存量', path: '/accountInbound/getAccontInSurNum', field: 'surplusNum' },
    ],
    inPeriod: [
      { label: '贮存入库量', path: '/accountInbound/getAccontInNum', field: 'inboundNum' },
      { label: '立产立清量', path: '/basProduceInbound/getProduceClearNum', field: 'inboundnum' },
      { label: '自行利用处置量', path: '/accountOutbound/getAccontOutVolNum', field: 'outboundnum' },
      { label: '委托利用处置量', path: '/tranManifest/getAccontTranoutNum', field: 'outNum' },
    ],
  },
  经营台账: {
    current: [
      { label: '经营企业家数', path: '/tEntEnterprise/getDangerousEntJyNum' },
      { label: '当前贮存量', path: '/tBussInoutaccount/getBussInSurNum', field: 'surplusNum' },
    ],
    inPeriod: [
      { label: '接收/入库量', path: '/tBussInoutaccount/getBussInNum', field: 'inboundNum' },
      { label: '次生危废量', path: '/tBussInoutaccount/getBussInSecNum', field: 'inboundNum' },
      { label: '利用处置量', path: '/bussUseDisposalAccount/getBussDisposalNum', field: 'outboundnum', unitField: 'jldw' },
      { label: '委托利用处置量', path: '/bussUseDisposalAccount/getBussTranDisposalNum', field: 'outboundnum', unitField: 'jldw' },
    ],
  },
}

/** For producers, operators and transport units: how many enterprises handled manifests, how many manifests, and the quantity. */
export const manifestFigures = [
  { label: '产废单位填领联单', countsPath: '/tranManifest/getManifestcfNum', path: '/tranManifest/getManifestcfoutNum', field: 'outNum' },
  { label: '经营单位办结联单', countsPath: '/tranManifest/getManifestjyNum', path: '/tranManifest/getManifestjyokNum', field: 'receptionmass' },
  { label: '运输单位运输联单', countsPath: '/tranManifest/getManifestysNum', path: '/tranManifest/getManifestysoutNum', field: 'outNum' },
]

export const hasMonthlyStatistics = () => isEdition(AppType.MORVEK)

const isMonthlyQuery = ({ type }: Query) => hasMonthlyStatistics() && is(type, 1)

function monthPeriod(month: string, offset?: 'year' | 'month'): Period {
  const first = dayjs(`${month}-01`).subtract(offset ? 1 : 0, offset)
  return { starttime: first.format(datePattern), endtime: first.endOf('month').format(datePattern) }
}

export const initialQuery = (): Query => withMonth({ sumMonth: hasMonthlyStatistics() ? today().slice(0, 7) : '', starttime: '', endtime: '', type: '1' })

/** A query by month covers that month, whatever the date fields contain. */
export const withMonth = (query: Query): Query => ({ ...query, ...isMonthlyQuery(query) && monthPeriod(query.sumMonth) })

/** The same month of the previous year, and the previous month. Empty unless the query is by month. */
export function earlierPeriods(query: Query): Partial<Record<'同比' | '环比', Period>> {
  return isMonthlyQuery(query)
    ? { 同比: monthPeriod(query.sumMonth, 'year'), 环比: monthPeriod(query.sumMonth, 'month') }
    : {}
}

export function periodLine(query: Query) {
  const { sumMonth, starttime, endtime } = query
  if (isMonthlyQuery(query))
    return `统计年月:${sumMonth}`
  if (!starttime !== !endtime)
    return hasMonthlyStatistics() ? `统计时间:${starttime}至${endtime && `${endtime}日`}` : ''
  return `${hasMonthlyStatistics() ? '统计时间' : '数据查询时间'}:${starttime || today()}至${endtime || today()}日`
}

/** The quantity of a figure: only the row in tonnes is used, as barrels can't be added to it. */
export async function amountOf({ path, field = '', unitField = 'unit' }: Figure, period: object): Promise<Amount | undefined> {
  const data = await $webhttp.post<number | Record<string, string>[] | null>(path, period) ?? undefined
  if (!Array.isArray(data))
    return data === undefined ? undefined : { value: data, unit: '家' }
  if (!data.length)
    return { value: '0', unit: '吨' }
  const row = data.filter(row => ['万吨', '吨'].includes(row[unitField])).at(-1)
  return row && { value: row[field], unit: row[unitField] }
}

const inTonnes = ({ value, unit }: Amount) => multiply(value, unit === '万吨' ? 10000 : 1)

/** By how many percent an amount has changed; undefined if there was nothing before. */
export function percentChange(amount?: Amount, earlier?: Amount) {
  const before = earlier && inTonnes(earlier)
  return amount && before ? round(subtract(inTonnes(amount), before) * 100 / before, 2) : undefined
}

/** Loads data for the searched period, and again after each search. */
export function loadOnSearch<T>(appliedQuery: () => Query, load: (query: Query) => Promise<T>) {
  const result = useQuery(() => load(appliedQuery()))
  watch(appliedQuery, result.reload)
  return result
}

import type { Facts } from '../../../ui/card/facts'
import { timeText } from '../../../records/dates'
import { breakable } from '../../../records/texts'
import { initProvince } from '../../../shell/codes'
import { open } from '../../../shell/router'
import { initialProvince, ownProvince } from '../area'

/** A yearly report in a list. Each kind has fields of its own; all have the numbers of the report and of the enterprise. */
export type ReportRow = Record<string, string>

interface ReportList {
  /** Shown on the screen `tBasYearNationalReport`; `title` is shown above the list, `caption` on its cards. */
  name: string
  title: string
  caption?: string
  operation: string
  /** The request's field names for province, city and county. */
  area: [province: string, city: string, county: string]
  /** The initial filter, besides the year and the area. */
  initialFilter: Record<string, string>
  /** The province the list starts with, if not `initialProvince`. */
  startProvince?: () => string
  /** An additional filter field with fixed options. */
  extraFilter?: [field: string, props: { label: string, placeholder: string, options: { code: string, value: string }[], clearable?: boolean }]
  facts: Facts<ReportRow>
  viewLabel: string
  openReport: (row: ReportRow) => Promise<unknown>
}

const options = (...values: string[]) => values.map((value, code) => ({ code: String(code), value }))

const statusNames = (...offices: string[]) => ['暂存', '提交', ...offices.flatMap(office => [`${office}不通过`, `${office}通过`])]
const industryStatuses = Object.fromEntries(statusNames('县级审核', '市级审核', '省级审核', '国家级审核').entries())

const area = ({ dwszsf, dwszcs, dwszqx }: ReportRow) => initProvince(dwszsf, dwszcs, dwszqx)

/** The four kinds of yearly reports by the screens of their lists, in display order. */
export const lists = {
  tBasYearHgenNationalReport: {
    name: '产废年报',
    title: '危废年报查询',
    caption: '危废年报信息',
    operation: 'getWasteReportList',
    area: ['sf', 'cs', 'qx'],
    initialFilter: { dwmc: '', sfsbwf: '' },
    extraFilter: ['sfsbwf', { label: '是否零申报', placeholder: '请选择', options: options('否', '是').reverse(), clearable: true }],
    facts: [
      ['申报年份', 'nd'],
      ['组织机构代码', 'zzjgdm'],
      ['行政区划', ({ sfmc, csmc, xzqhmc }) => [sfmc, csmc, xzqhmc].filter(Boolean).join(' / ')],
      ['产生量（吨）', 'csl'],
      ['累计贮存量（吨）', 'ljzcsl'],
      ['遗留贮存量（吨）', 'ylzcsl'],
    ],
    viewLabel: '详细信息',
    openReport: pkId => open('tBasYearHgenBaseNationalReport', { pkId }),
  },
  tBasYearMedicalNationalReport: {
    name: '医废年报',
    title: '医废年报查询',
    caption: '医废年报信息',
    operation: 'getMedicalReportList',
    area: ['dwszsf', 'dwszcs', 'dwszqx'],
    initialFilter: { dwmc: '' },
    facts: [
      ['申报年份', 'nd'],
      ['行政区划', area],
      ['申报日期', 'sbrq', timeText],
      ['申报数量(吨)', 'csl'],
    ],
    viewLabel: '详细信息',
    openReport: pkId => open('tBasYearMedicalNationalBaseReport', { pkId }),
  },
  tBasYearCerNationalReport: {
    name: '经营年报',
    title: '经营年报查询',
    caption: '经营年报信息',
    operation: 'getCerbaseReportList',
    area: ['szsf', 'szcs', 'szqx'],
    initialFilter: { dwmc: '', bbzt: '7', xkzbh: '' },
    extraFilter: ['bbzt', { label: '申报状态', placeholder: '请选择申报状态', options: options(...statusNames('县级', '市级', '省级', '国家')) }],
    facts: [
      ['许可证编号', 'xkzbh'],
      ['联系人', 'lxr'],
      ['核准总规模', 'hzjyzgm'],
      ['利用处置方式', 'czfs'],
      ['经营废物类别', 'fwlb', breakable],
      ['实际接收量（吨）', 'sjnjyzgm'],
    ],
    viewLabel: '查看年报',
    openReport: row => open('tBasYearCerBase21NationalReport', { Newbasereport: row }),
  },
  industryNationalReport: {
    name: '一般工业年报',
    title: '一般工业年报查询',
    operation: 'getIndustyReportList',
    area: ['dwszsf', 'dwszcs', 'dwszqx'],
    initialFilter: { dwmc: '', sblx: '0' },
    startProvince: ownProvince,
    facts: [
      ['行政区划', area],
      ['申报年份', 'nd'],
      ['申报类型', 'sblx'],
      ['申报状态', 'shzt', industryStatuses],
      ['申报日期', 'sbrq', timeText],
      ['申报数量', 'csl'],
    ],
    viewLabel: '详细信息',
    openReport: pkId => open('industryBaseNationalReport', { pkId }),
  },
} satisfies Record<string, ReportList>

export type ReportKind = keyof typeof lists

export const listOf = (kind: ReportKind): ReportList => lists[kind]

/** A list's initial filter. The register expects the initial province in `areCode` with every request; the fields of `area` hold the chosen one. */
export function initialQuery({ area: [province, city, county], initialFilter, startProvince = initialProvince }: ReportList): Record<string, string> {
  const areCode = startProvince()
  return { nd: '2022', areaCode: '', ...initialFilter, [province]: areCode, [city]: '', [county]: '', ...areCode && { areCode } }
}

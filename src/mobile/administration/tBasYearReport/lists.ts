import type { Facts } from '../../../ui/card/facts'
import type { ReportRecord } from './audits'
import { changeDateValue, changeYearValue, timeText } from '../../../records/dates'
import { initProvince, valueCode } from '../../../shell/codes'
import { open } from '../../../shell/router'
import { currentUser } from '../../../shell/session'
import { AppType, isEdition } from '../../../shell/settings'
import { canAuditDeclaration, canAuditFromList } from './audits'

interface ReportList {
  /** The name on the screen `tBasYearReport`, and the title of the list. */
  name: string
  title: string
  path: string
  /** The names of the fields for the enterprise, the year and the status. */
  fields: [enterprise: string, year: string, status: string]
  /** Request fields that are always sent empty. */
  blank?: string[]
  /** The caption above the enterprise's name on a card. */
  caption?: string
  facts: Facts<ReportRecord>
  openReport: (row: ReportRecord) => Promise<unknown>
  /** The label of the button that opens a report. */
  viewLabel?: string
  canAudit?: (row: ReportRecord) => boolean
  openAudit?: (row: ReportRecord) => Promise<unknown>
}

const statusOf = (code?: string) => valueCode(isEdition(AppType.MORVEK) ? 'yearsReportStatus1' : 'yearsReportStatus', code)

const declarationFields: ReportList['fields'] = ['compName', 'year', 'declarationStatus']
const declarationFacts: Facts<ReportRecord> = [
  ['申报年份', 'year'],
  ['申报状态', 'declarationStatus', statusOf],
  ['申报日期', 'declarationDate', timeText],
]

/** The four kinds of yearly reports by the screens of their lists, in display order. */
export const lists = {
  tBasYearHgenReport: {
    name: '产废年报',
    title: '危废年报查询',
    path: '/basAreportMain',
    fields: declarationFields,
    blank: ['hyfl1', 'hyfl2', 'hyfl3', 'hyfl4'],
    caption: '危废年报信息',
    facts: declarationFacts,
    openReport: ({ pkId }) => open('tBasYearHgenBaseReport', { pkId }),
    viewLabel: isEdition(AppType.BELMAR) ? '查看' : '详细信息',
    canAudit: canAuditDeclaration,
    openAudit: data => open('wasteReportCheck', { data }),
  },
  tBasYearMedicalReport: {
    name: '医废年报',
    title: '医废年报查询',
    path: '/basMedicalMain',
    fields: declarationFields,
    caption: '医废年报信息',
    facts: declarationFacts,
    openReport: ({ pkId }) => open('tBasYearMedicalBaseReport', { pkId }),
  },
  tBasYearCerReport: {
    name: '经营年报',
    title: '经营年报查询',
    path: '/tBasCerNewbasereport/check',
    fields: ['unitname', 'year', 'status'],
    blank: ['bussUnitTypeArray', 'citycode', 'countrycode', 'licenseno', 'operatetype', 'operatortype', 'provincecode'],
    caption: '经营年报信息',
    facts: [
      ['申报年份', 'year'],
      ['行政区划', ({ provincecode, citycode, countrycode }) => initProvince(provincecode, citycode, countrycode)],
      ['许可证编号', 'licenseno'],
      ['经营单位类别', 'operatortype', 'jydwlb'],
      ['许可证类型', 'operatetype', 'permitType'],
      ['有效期结束', 'validendtime', changeYearValue],
      ['审核状态', 'status', 'manageYearsReportStatus'],
    ],
    openReport: row => open('tBasYearCerBase21Report', { Newbasereport: row }),
    viewLabel: isEdition(AppType.BELMAR) ? '查看' : '查看年报',
    canAudit: canAuditFromList,
    openAudit: query => open('checkBLBussReport', { query }),
  },
  industryReport: {
    name: '一般工业年报',
    title: '一般工业年报查询',
    path: '/tBasIndustryAreportBase/audioList',
    fields: ['enterName', 'years', 'status'],
    facts: [
      ['申报年份', 'years'],
      ['申报状态', 'status', statusOf],
      ['申报日期', 'declarationDate', changeDateValue],
    ],
    openReport: ({ pkId }) => open('industryBaseReport', { pkId }),
  },
} satisfies Record<string, ReportList>

export type ReportKind = keyof typeof lists

export const listOf = (kind: ReportKind): ReportList => lists[kind]

/** The options of the status filter. */
export const statuses = ['暂存', '已提交，待审核', '县级通过', '县级不通过', '市级通过', '市级不通过', '省级通过', '省级不通过']
  .map((value, code) => ({ code: String(code), value }))

export const lastYear = () => new Date().getFullYear() - 1

/** The filter for last year's reports in the regulator's area, to count them. */
export function countQuery(kind: ReportKind) {
  const [,year] = listOf(kind).fields
  return { areaCode: currentUser().homeAddress, [year]: lastYear(), ...kind !== 'tBasYearCerReport' && { declarationType: '1' } }
}

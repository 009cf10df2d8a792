import type { Section } from './LineCards.vue'
import { is } from '../../../records/codes'
import { unitName } from '../../../records/quantities'
import { initProvince, valueCode } from '../../../shell/codes'

type Line = Record<string, string>

export const areaOf = ({ provinceCode, cityCode, countyCode }: Line) => initProvince(provinceCode, cityCode, countyCode)

/** Producers and hospitals file the same declaration, but with different paths and field names. */
export const declarations = {
  hazardous: {
    title: '危废年报详细',
    historyTitle: '危废年报审批信息',
    tabs: { 危废年报详细: 'tBasYearHgenBaseReport', 审批信息: 'tBasYearHgenApply' },
    path: '/basAreportMain/getbasAreportMain',
    main: 'basAreportMain',
    lines: ['basHgenAreportList', 'basHgenAtreatList', 'basHgenAtransList'],
    auditsPath: '/basAreportAudio/list',
    statuses: 'yearsReportStatusWaste',
    tabParams: ['hgenList', 'basAreportAudio'],
  },
  medical: {
    title: '医废年报详细',
    historyTitle: '医废年报审批信息',
    tabs: { 医废年报详细: 'tBasYearMedicalBaseReport', 审批信息: 'tBasYearMedicalApply' },
    path: '/basMedicalMain/getbasMedicalMain',
    main: 'basMedicalMain',
    lines: ['basMedicalWasteList', 'basMedicalAtreatList', 'basMedicalAtransList'],
    auditsPath: '/basMedicalAudio/list',
    statuses: 'yearsReportStatus',
    tabParams: ['medicalList', 'basMedicalAudio'],
  },
} as const

export type DeclarationKind = keyof typeof declarations

const unit = ({ unit }: Line) => unitName(unit)
const methodOf = ({ disposalTyoe }: Line) => valueCode('czlyfs', disposalTyoe)

export function sectionsOf([wastes, treatments, handOvers]: readonly string[]): Section[] {
  return [
    ['危废信息', wastes, [
      ['废物俗称', 'wasteName'],
      ['废物类别', 'wasteCategory'],
      ['废物代码', 'wasteCode'],
      ['产生量', 'yield'],
      ['形态', 'shape', 'physical'],
      ['截止上年底遗留贮存量', 'dealPreviousStock'],
      ['截止本年底累计贮存量', 'dealNowStock'],
      ['计量单位', unit],
    ]],
    ['单位内部利用/处置/贮存情况', treatments, [
      ['废物俗称', 'wasteName'],
      ['废物代码', 'wasteCode'],
      ['设施类型', ({ dataType }) => is(dataType, 1) ? '利用处置' : '贮存'],
      ['设施名称', 'disposalFacilities'],
      ['利用处置方式', methodOf],
      ['数量', 'disposalNumber'],
      ['计量单位', unit],
    ]],
    ['外单位利用/处置/收集情况', handOvers, [
      ['废物俗称', 'wasteName'],
      ['废物代码', 'wasteCode'],
      ['许可证号', 'licenseNo'],
      ['经营单位名称', 'unitName'],
      ['经营单位行政区划', areaOf],
      ['委托利用处置量', 'disposalNumber'],
      ['计量单位', unit],
      ['利用处置方式', methodOf],
      ['联系人', 'linkMan'],
      ['联系方式', 'linkManPhone'],
    ]],
  ]
}

import type { Screens } from '../../../shell/router'
import type { Facts } from '../../../ui/card/facts'
import { is } from '../../../records/codes'

/** One kind of warning. `kinds` has them in display order. */
export interface Kind {
  code: string
  name: string
  /** The screen of its list. */
  list: keyof Screens
  /** The title of the list, if it differs from the name. */
  title?: string
  /** An additional search field of the list. */
  field?: 'waste' | 'unit' | 'request' | 'manifest' | 'method'
  /** Enterprises don't have to explain these warnings, so they go straight to the authority. */
  hasNoExplanation?: boolean
  hasNoIndustry?: boolean
  hasNoHistory?: boolean
  /** The description above the list, if the server has none. */
  ruleText?: string
  isForOperators?: boolean
}

export const kinds: Kind[] = [
  { code: '1', name: '产废单位产生量预警', list: 'produceWarning', field: 'waste' },
  { code: '2', name: '危险废物未产生预警', list: 'noProduce', field: 'waste' },
  { code: '10', name: '产废单位贮存量预警', list: 'storageWarning', field: 'unit' },
  { code: '12', name: '产废自利用处置量预警', list: 'wasteSelfuseWarn' },
  { code: '11', name: '产废单位贮存时长预警', list: 'storageTimeWarn', field: 'waste' },
  { code: '15', name: '危险废物超期未转移预警', list: 'tranTimeWarn' },
  { code: '21', name: '危险废物跨省转出超量预警', title: '危废跨省转出超量预警', list: 'tranKszyWarn', field: 'request' },
  { code: '20', name: '危险废物跨省转入超量预警', title: '危废跨省转入超量预警', list: 'tranInKszyWarn', field: 'request', hasNoIndustry: true, hasNoHistory: true, isForOperators: true },
  { code: '7', name: '联单超期未办结预警', list: 'bussTranManifestWarn', field: 'manifest', hasNoExplanation: true, hasNoIndustry: true, isForOperators: true },
  { code: '5', name: '经营利用处置量不足预警', list: 'bussDisposalWarn', field: 'method', hasNoExplanation: true, hasNoIndustry: true, isForOperators: true },
  {
    code: '22',
    name: '经营许可证即将失效预警',
    list: 'bussCerbaseWarn',
    hasNoExplanation: true,
    hasNoIndustry: true,
    isForOperators: true,
    ruleText: '每天执行，危险废物经营企业所持危险废物经营许可证临近有效期90天进行黄色预警，临近有效期30天进行红色预警。',
  },
  { code: '23', name: '经营单位贮存时长预警', list: 'bussStorageWarn', field: 'waste', isForOperators: true },
]

export const kindOf = (code: string) => kinds.find(kind => kind.code === code)!

/** The codes of the kinds in the order of the server's response, which doesn't name them. */
const countOrder = ['1', '20', '21', '2', '23', '7', '5', '22', '10', '11', '12', '15']

export interface WarningKindCount {
  count: number
  warningLevelDTOList: { warningLevel: string, count: number }[] | null
}

/** The number of warnings of one kind and level. */
export function countOf(counts: WarningKindCount[], { code }: Kind, level: string) {
  const levels = counts[countOrder.indexOf(code)]?.warningLevelDTOList ?? []
  return levels.filter(({ warningLevel }) => String(warningLevel) === level).at(-1)?.count ?? 0
}

export const warningLevels: Record<string, { name: string, tone: 'warn' | 'bad' }> = {
  1: { name: '黄色预警', tone: 'warn' },
  2: { name: '红色预警', tone: 'bad' },
}

export const states: Record<string, string> = { 0: '未处理', 1: '待处理', 2: '自动处理', 3: '已处理' }

export const description: Facts<Warning>[number] = ['预警描述', 'warningcontent', content => content.replaceAll('<br>', ',')]

/** Whether a warning still waits for a decision. */
export const isPending = ({ state }: Pick<Warning, 'state'>) => is(state, 0, 1)

/** The servers' `tBasWarnmanagement`. */
export interface Warning {
  id: string
  unitname: string
  provincecode: string
  citycode?: string
  /** The county. */
  countrycode?: string
  warninglevel: string
  /** Its lines are separated by "<br>". */
  warningcontent: string
  sjc: string
  lastsjc: string
  warningcount: number
  state: string
  /** The enterprise's explanation, with an attached file. */
  warningexplain?: string
  filename?: string
  fileid?: string
  warningnote?: string
  handluser?: string
  handletime?: string
}

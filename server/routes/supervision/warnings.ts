import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import dayjs from 'dayjs'
import { levelsOf } from '../../../src/records/areas'
import { dateTimePattern } from '../../../src/records/dates'
import { refuse } from '../../api'
import { newId, table } from '../../db'
import { industryLevels } from '../../industries'
import { enterpriseOf } from '../../people'
import { matches, requireFields, visibleRows, withNumericCodes } from '../../rows'
import { explanation } from '../accounts/publications'
import { rules } from './warningRules'

/** The order in which the servers return the counts, which don't name their kind. */
const countOrder = ['1', '20', '21', '2', '23', '7', '5', '22', '10', '11', '12', '15']

/** The state in which a warning waits for an authority: after the enterprise has explained itself, where it has to. */
const waiting = (kind: string) => rules[kind].isExplanationRequired ? '1' : '0'

const serverTime = (time: dayjs.Dayjs) => `${time.format(dateTimePattern)}.0`

/** At least half wait for the authority; of the others, some wait for the enterprise, some are settled. */
function stateOf(kind: string, index: number) {
  return [waiting(kind), waiting(kind), '3', '0', waiting(kind), '2'][index % 6]
}

function warning(db: Database, warningtype: string, { excess, ...finding }: ReturnType<typeof rules[string]['find']>[number], index: number) {
  const { name, area, industry = '' } = enterpriseOf(db, finding.enterid)!
  const [provincecode, citycode, countrycode] = levelsOf(area)
  const state = stateOf(warningtype, index)
  const { hasDayLimits, isExplanationRequired } = rules[warningtype]
  const age = hasDayLimits ? excess : 1 + index * 5 % 24
  const firstRaised = db.seededAt.subtract(age, 'day')
  const isExplained = isExplanationRequired && ['1', '3'].includes(state)
  const settledAt = db.seededAt.subtract(Math.min(age, 1), 'day')
  const lastRaised = ['2', '3'].includes(state) ? settledAt : db.seededAt
  return {
    id: newId(),
    warningtype,
    unitname: name,
    provincecode,
    citycode,
    countrycode,
    ...industryLevels(industry),
    subject: '',
    ...finding,
    sjc: serverTime(firstRaised),
    lastsjc: serverTime(lastRaised),
    warningcount: lastRaised.diff(firstRaised, 'day') + 1,
    state,
    ...isExplained && { warningexplain: '设备检修期间生产安排有调整，情况属实，已安排处理，预计本月内恢复正常。', filename: explanation.fileName, fileid: explanation.id },
    ...state === '3' && { warningnote: '情况属实，请按计划落实', handluser: '管理员', handletime: serverTime(settledAt) },
    ...state === '2' && { warningnote: '指标已恢复正常，系统自动处理', handluser: '系统', handletime: serverTime(settledAt) },
  } as Warning
}

interface Warning extends ReturnType<typeof industryLevels> {
  id: string
  enterid: string
  warningtype: string
  unitname: string
  warninglevel: string
  subject: string
  sjc: string
  lastsjc: string
  state: string
  warningexplain?: string
  filename?: string
  fileid?: string
  warningnote?: string
  handluser?: string
  handletime?: string
  /** For how long the warning isn't raised again. */
  endDateRadio?: string
  endDate?: string
}

const warnings = table(db => Object.entries(rules).flatMap(([kind, { find }]) => find(db).map((finding, index) => warning(db, kind, finding, index))))

const codes = ['warningtype', 'state', 'warninglevel', 'hyfl1', 'hyfl2', 'hyfl3', 'hyfl4'] as const

/** The warnings that match the filters and were raised in the requested period. */
function select(call: Call) {
  const { sjcStart, sjcEnd, warningsub1, ...filters } = call.body
  return visibleRows(warnings(call.db), call)
    .filter(row => codes.every(field => !filters[field] || row[field] === String(filters[field])))
    .filter(row => matches(row, { ...filters, subject: warningsub1 }, 'unitname', 'subject'))
    .filter(({ sjc, lastsjc }) => (!sjcEnd || sjc.slice(0, 10) <= sjcEnd) && (!sjcStart || lastsjc.slice(0, 10) >= sjcStart))
    .sort((a, b) => b.warninglevel.localeCompare(a.warninglevel) || b.sjc.localeCompare(a.sjc))
}

function counts(call: Call) {
  return countOrder.map((kind) => {
    const rows = visibleRows(warnings(call.db), call).filter(({ warningtype, state }) => warningtype === kind && state === waiting(kind))
    const warningLevelDTOList = ['1', '2']
      .map(warningLevel => ({ warningLevel, count: rows.filter(({ warninglevel }) => warninglevel === warningLevel).length }))
      .filter(({ count }) => count)
    return { count: rows.length, warningLevelDTOList }
  })
}

const warningNamed = (call: Call) => visibleRows(warnings(call.db), call).find(({ id }) => id === call.body.id) ?? refuse('没有找到该预警')

const periods = ['', '1', '3', '6', '900', '99']

function handle(call: Call) {
  const { account, body: { deal, endDateRadio = '', endDate = '' } } = call
  const found = warningNamed(call)
  if (!account.authority)
    refuse('预警由管理部门处理')
  if (!['0', '1'].includes(found.state))
    refuse('该预警已处理')
  requireFields(call.body, { deal: '请输入处理意见！' })
  if (!periods.includes(endDateRadio) || (endDateRadio === '99' && !endDate))
    refuse('请选择有效的自定义期限')
  Object.assign(found, { state: '3', warningnote: deal, handluser: account.name, handletime: serverTime(dayjs()), endDateRadio, endDate })
}

export const warningRoutes: RouteGroup = (business) => {
  business.get('/tBasWarnmanagement/querywarningnum', counts)
  business.list('/tBasWarnmanagement/base', call => withNumericCodes(select(call)))
  business.post('/tBasWarnmanagement/queryWarning/:kind', ({ params }) => rules[params.kind]?.description ?? refuse('没有该类预警'))
  business.post('/tBasWarnmanagement/showWarningNote', (call) => {
    const { warningexplain, filename, fileid, warningnote, handluser, handletime } = warningNamed(call)
    return { warningexplain, filename, fileid, warningnote, handluser, handletime: handletime?.slice(0, 19) }
  })
  business.post('/tBasWarnmanagement/savedealDialog', handle)
}

import type { Code } from './codes'
import { firstFailure } from './checks'
import { is } from './codes'
import { add } from './quantities'

/** The standard has three levels: pages, the groups on each page, and the scored items in each group. */
export interface StandardPage {
  text: string
  childList: StandardGroup[]
}

interface StandardGroup {
  text: string
  childList: StandardItem[]
}

export interface StandardItem {
  code: string
  /** "1" applicable, "0" not; empty until answered. */
  isapply: string | null
  method: string
  /** The scores, and what each is given for. */
  detailList: { score?: string | number | null, text: string }[]
  standardScore: string | number
  /** The enterprise's own score, then that of the authority. */
  selfScore: string | null
  superiorScore: string | null
}

export type ScoreField = 'selfScore' | 'superiorScore'

export const itemsOf = (pages: StandardPage[]) => pages.flatMap(({ childList }) => (childList ?? []).flatMap(group => group.childList ?? []))

/** What is wrong with an answer. Only the page that is shown must be complete; on others, only what was typed is checked. */
export function faultOf(item: StandardItem, score: ScoreField, isShown = true) {
  const isOwn = score === 'selfScore'
  const name = isOwn ? '自评分' : '得分'
  const typed = String(item[score] ?? '')
  return firstFailure([
    [isShown && isOwn && !item.isapply, '请选择适用情况'],
    [isShown && is(item.isapply, 1) && !typed, `请输入${name}`],
    [!!typed && !/^\d+(?:\.\d+)?$/.test(typed), `${name}必须是数字`],
    [/\.\d{3}/.test(typed), `${name}不能多于2位小数`],
  ])
}

/** All answers as a save sends them, with their totals. */
export function answersOf(pages: StandardPage[], score: ScoreField) {
  const items = itemsOf(pages)
  return {
    answers: items.filter(({ isapply, selfScore }) => isapply || selfScore).map(item => ({ itemCode: item.code, isapply: item.isapply, [score]: item[score] })),
    isComplete: items.every(item => is(item.isapply, 0) || (item.isapply && (item[score] ?? '') !== '')),
    total: add(...items.map(item => item[score])),
    notApplicable: items.filter(({ isapply }) => is(isapply, 0)).length,
  }
}

/** Items that fail the whole assessment if they apply, by type of assessment. */
const vetoes: Record<string, string[]> = { 1: ['N0101'], 2: ['MA0301', 'MO0101'] }

/** The full mark of a producer depends on its own facilities: "1" for utilisation, "2" for disposal. */
function fullMarkOf(type: string, facilities: Code) {
  if (is(type, 2) || String(facilities).includes('1,2'))
    return 70
  return /[12]/.test(String(facilities)) ? 60 : 50
}

/** "1" meets the standard, from 80 per cent of the full mark; "2" nearly does, from 60 per cent; "3" doesn't. */
export function resultOf(type: string, facilities: Code, total: number, answers: { itemCode: string, isapply: string | null }[]) {
  if (!vetoes[type])
    return ''
  if (answers.some(({ itemCode, isapply }) => is(isapply, 1) && vetoes[type].includes(itemCode)))
    return '3'
  const fullMark = fullMarkOf(type, facilities)
  if (total * 10 >= fullMark * 8)
    return '1'
  return total * 10 >= fullMark * 6 ? '2' : '3'
}

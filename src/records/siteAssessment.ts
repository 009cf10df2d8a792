import type { Code } from './codes'
import { firstFailure } from './checks'
import { is } from './codes'
import { add } from './quantities'

/** The standard has three levels: its pages, on each the groups, and in these the items that are scored. */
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
  /** "1" applicable, "0" not; empty while nobody has said. */
  isapply: string | null
  method: string
  /** What is worth which score. */
  detailList: { score?: string | number | null, text: string }[]
  standardScore: string | number
  /** The enterprise's own score, then that of the authority. */
  selfScore: string | null
  superiorScore: string | null
}

export type Score = 'selfScore' | 'superiorScore'

export const itemsOf = (pages: StandardPage[]) => pages.flatMap(({ childList }) => (childList ?? []).flatMap(group => group.childList ?? []))

/** What is wrong with an answer. On the page that is shown nothing may be missing; elsewhere only what was typed counts. */
export function faultOf(item: StandardItem, score: Score, isShown = true) {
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

/** All answers as a save sends them, with what they come to. */
export function answersOf(pages: StandardPage[], score: Score) {
  const items = itemsOf(pages)
  return {
    answers: items.filter(({ isapply, selfScore }) => isapply || selfScore).map(item => ({ itemCode: item.code, isapply: item.isapply, [score]: item[score] })),
    isWhole: items.every(item => is(item.isapply, 0) || (item.isapply && (item[score] ?? '') !== '')),
    total: add(...items.map(item => item[score])),
    notApplicable: items.filter(({ isapply }) => is(isapply, 0)).length,
  }
}

/** Where one of these applies, nothing else counts. By the type of assessment. */
const vetoes: Record<string, string[]> = { 1: ['N0101'], 2: ['MA0301', 'MO0101'] }

/** Producers are measured by what they have of their own: "1" utilises waste, "2" disposes of it. */
function fullMarkOf(type: string, facilities: Code) {
  if (is(type, 2) || String(facilities).includes('1,2'))
    return 70
  return /[12]/.test(String(facilities)) ? 60 : 50
}

/** "1" meets the standard, "2" nearly, "3" doesn't: from 80 and from 60 per cent of the full mark. */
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

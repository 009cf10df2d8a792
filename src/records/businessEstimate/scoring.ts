import type { BonusItem, Checklist, EnterpriseKind, Problem, ScoredItem } from './checklist'
import { is } from '../codes'
import { add, subtract } from '../quantities'
import { itemsIn } from './checklist'
import { stepOf } from './itemTexts'
import { syncProblems } from './problems'

export type Grade = '达标' | '基本达标' | '不达标'

const fullScore = ({ score }: ScoredItem) => Number(score) || 0

export const isLowered = (item: ScoredItem) => Number(item.scoreActual ?? fullScore(item)) < fullScore(item)

export const isNotApplicable = ({ suitFlag }: Pick<ScoredItem, 'suitFlag'>) => suitFlag === 'false'

const emptyProblem = (itemId: string, itemSort: number): Problem => ({ problemDetail: '', measure: '', img: [], itemId, itemSort, rectifyDate: '' })

export const syncItemProblems = (item: ScoredItem) => syncProblems(item, isLowered(item), () => emptyProblem(item.stypeId, 1))

export function addProblem({ questionList }: ScoredItem) {
  questionList.push(emptyProblem(questionList[0].itemId, questionList.length + 1))
}

function setScore(item: ScoredItem, score: number) {
  item.scoreActual = Math.min(Math.max(score, 0), fullScore(item))
  syncItemProblems(item)
}

export const addScore = (item: ScoredItem) => setScore(item, add(item.scoreActual, stepOf(item)))

export const minusScore = (item: ScoredItem) => setScore(item, subtract(item.scoreActual, stepOf(item)))

/** An item that doesn't apply gets its full score, and keeps it if it applies again. */
export function toggleSuit(item: ScoredItem) {
  item.suitFlag = isNotApplicable(item) ? 'true' : 'false'
  if (isNotApplicable(item))
    setScore(item, fullScore(item))
}

/** Full marks for everything. */
export function batchScore({ classes }: Checklist) {
  for (const item of itemsIn(classes).filter(fullScore))
    setScore(item, fullScore(item))
}

const national = '0'
const provincial = '1'

const ofType = <Item extends { classType: string }>(items: Item[], type: string) => items.filter(({ classType }) => is(classType, type))

const bonusOf = (addInfo: BonusItem[], type: string) => add(...ofType(addInfo, type).map(({ selfScore }) => selfScore))

export function totalsOf({ classes, addInfo }: Pick<Checklist, 'classes' | 'addInfo'>) {
  const sum = (type: string) => add(...ofType(itemsIn(classes), type).map(({ scoreActual }) => scoreActual), bonusOf(addInfo, type))
  return { scoreSum: sum(national), proSum: sum(provincial) }
}

/** The full score of all national items. */
export const fullTotalOf = ({ classes }: Pick<Checklist, 'classes'>) => add(...ofType(itemsIn(classes), national).map(fullScore))

/** What the national total is made of. */
export function summaryOf(checklist: Pick<Checklist, 'classes' | 'addInfo'>, finalSorce = totalsOf(checklist).scoreSum) {
  const notApplicable = itemsIn(checklist.classes).filter(isNotApplicable)
  const addSorce = bonusOf(checklist.addInfo, national)
  return { finalSorce, addSorce, choseNum: notApplicable.length, baseSorce: subtract(finalSorce, addSorce, ...notApplicable.map(fullScore)) }
}

/** The lowest totals for "达标" and "基本达标"; they are higher if more of the standard applies to the enterprise. */
function gradeThresholds({ qylx, utilizeHave, disposalHave }: EnterpriseKind) {
  const facilities = `${utilizeHave}${disposalHave}`
  if (is(qylx, 2) || facilities === '11')
    return [56, 42]
  return ['10', '01'].includes(facilities) ? [48, 36] : [40, 30]
}

export function gradeOf(kind: EnterpriseKind, total: number): Grade {
  const [good, fair] = gradeThresholds(kind)
  if (total >= good)
    return '达标'
  return total >= fair ? '基本达标' : '不达标'
}

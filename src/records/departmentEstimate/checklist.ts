import type { UploadedFile } from '../files'
import { add } from '../quantities'

/** An item as its province publishes it. `detail`, `point` and `method` are HTML. */
export interface PublishedItem {
  stypeId: string
  typeCode: string
  itemText: string
  num: number | string
  /** Its heading. */
  content: string
  detail: string
  point: string
  method: string
  /** The full score; an item without one isn't scored. */
  score: number | string | null
  addPoints: string
  subPoints: string
}

export interface DepartmentClass<Item = PublishedItem> {
  label: string
  secondList: { label: string, thirdList: Item[] }[]
}

/** A problem that cost the item points. */
export interface Problem {
  questionContent: string
  /** "yyyy-MM-dd" */
  time: string
  measure: string
  img: UploadedFile[]
  itemId: string
  itemSort: number
}

export interface DepartmentItem extends PublishedItem {
  /** What it does to the total. */
  kind: 'base' | 'bonus' | 'deduction' | 'veto' | 'explanation'
  scoreActual?: number
  questionList: Problem[]
  /** The bonus given. Undefined if the item was added to the checklist after the assessment was saved; then it isn't offered. */
  selfScore?: number
  denyReason: string
}

/** One assessment of a department as it is filled in. */
export interface DepartmentChecklist {
  classes: DepartmentClass<DepartmentItem>[]
  /** Points taken away: 0 or less, with the reason. */
  minusPoint: { value: number, content: string }
  /** "1": there is a reason to fail the department, whatever its scores. */
  denyValue: '0' | '1'
}

const veto = '否决项'
const explanation = '说明'

function kindOf(labels: string[], { addPoints, subPoints }: PublishedItem): DepartmentItem['kind'] {
  if (labels.includes(veto))
    return 'veto'
  if (labels.includes(explanation))
    return 'explanation'
  if (addPoints === 'true' || labels[0].includes('加分项'))
    return 'bonus'
  return subPoints === 'true' ? 'deduction' : 'base'
}

/** A published checklist with every item at its full score. */
export function createChecklist(published: DepartmentClass[]): DepartmentChecklist {
  const classes = published.map(({ label, secondList }) => ({
    label,
    secondList: (secondList ?? []).map(group => ({
      label: group.label,
      thirdList: (group.thirdList ?? []).map((item): DepartmentItem => {
        const kind = kindOf([label, group.label], item)
        return { ...item, kind, questionList: [], denyReason: '', ...kind === 'base' && { scoreActual: fullScore(item) || undefined }, ...kind === 'bonus' && { selfScore: 0 } }
      }),
    })),
  }))
  return { classes, minusPoint: { value: 0, content: '' }, denyValue: '0' }
}

export const fullScore = ({ score }: Pick<PublishedItem, 'score'>) => Number(score) || 0

export const itemsIn = <Item>(classes: DepartmentClass<Item>[]) => classes.flatMap(({ secondList }) => secondList.flatMap(({ thirdList }) => thirdList))

export const itemsOfKind = ({ classes }: Pick<DepartmentChecklist, 'classes'>, kind: DepartmentItem['kind']) => itemsIn(classes).filter(item => item.kind === kind)

/** What is scored item by item. */
export const baseClasses = ({ classes }: Pick<DepartmentChecklist, 'classes'>) => classes.filter(one => itemsIn([one]).some(({ kind }) => kind === 'base'))

/** The bonuses that can be given. */
export const addInfoOf = (checklist: Pick<DepartmentChecklist, 'classes'>) => itemsOfKind(checklist, 'bonus').filter(({ selfScore }) => selfScore !== undefined)

export const classNamed = ({ classes }: Pick<DepartmentChecklist, 'classes'>, name: '扣分项' | '否决项' | '说明') => classes.find(({ label }) => label === name)

export const fullTotal = (items: DepartmentItem[]) => add(...items.filter(({ kind }) => kind === 'base').map(fullScore))

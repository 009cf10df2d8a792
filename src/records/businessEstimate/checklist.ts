import type { UploadedFile } from '../files'
import { is } from '../codes'

/** An item as it is published. `detail`, `point` and `method` are HTML. */
export interface CheckItem {
  stypeId: string
  /** Begins with the item's number; for a bonus, it is the title. */
  content: string
  detail: string
  point: string
  method: string
  /** The full score; an item without one isn't scored. */
  score: number | string | null
  /** "0" national, "1" added by the province. */
  classType: string
  num: number | string
  /** "false": the item doesn't apply. */
  suitFlag: string
  addPoints: string
  subPoints: string
  /** The label of its class. */
  typeCode: string
}

export interface CheckClass<Item = CheckItem> {
  label: string
  /** "0" national. */
  classType: string
  source: string
  secondList: { thirdList: Item[] }[]
}

/** A problem that cost the item points. */
export interface Problem {
  problemDetail: string
  measure: string
  img: UploadedFile[]
  itemId: string
  itemSort: number
  /** "yyyy-MM-dd" */
  rectifyDate: string
  pkId?: string
}

export interface ScoredItem extends CheckItem {
  scoreActual?: number
  questionList: Problem[]
  /** Id of its stored entry. */
  pkId?: string
}

export interface BonusItem extends CheckItem {
  selfScore: number
  denyReason: string
  pkId?: string
}

/** One assessment as it is filled in. */
export interface Checklist {
  classes: CheckClass<ScoredItem>[]
  addInfo: BonusItem[]
  definedInfo?: CheckClass
  explainInfo?: CheckClass
  /** "1": there is a reason to fail the enterprise, whatever its scores. */
  denyValue: '0' | '1'
  denyReason: string
  /** Id of the veto's stored entry. */
  denyId?: string
  /** The national bonus that it was stored with. */
  storedBonus?: number
}

/** `qylx` is "1" for a key producer, "2" for an operator, "3" for another producer. The others are "1" if it has the facility, "0" if not. */
export interface EnterpriseKind {
  qylx?: string | null
  utilizeHave?: string | null
  disposalHave?: string | null
}

export const kindNames: Record<string, string> = { 1: '重点产废企业', 2: '经营企业', 3: '其他产废企业' }

/** The role for which the enterprise's checklist is published. */
export const roleOf = ({ qylx }: EnterpriseKind) => is(qylx, 1, 3) ? 'gfhkhqy-1' : 'gfhkhqy-2'

export const facilityClasses = { '十一、利用设施环境管理': 'utilizeHave', '十二、处置设施环境管理': 'disposalHave' } as const

export const itemsIn = <Item>(classes: CheckClass<Item>[]) => classes.flatMap(({ secondList }) => (secondList ?? []).flatMap(({ thirdList }) => thirdList ?? []))

/** A published checklist, with every item at its full score. Classes for facilities that the enterprise doesn't have are left out. */
export function createChecklist(published: CheckClass[], kind: EnterpriseKind = {}): Checklist {
  const isBonus = ({ label }: CheckClass) => !!label?.includes('加分项')
  const isMissing = ({ label }: CheckClass) => is(kind[facilityClasses[label as keyof typeof facilityClasses]], 0)
  const classNamed = (name: string) => published.find(({ label }) => label === name)
  const classes = published.slice(0, -2).filter(one => !isBonus(one) && !isMissing(one)).map(one => ({
    ...one,
    secondList: (one.secondList ?? []).map(({ thirdList }) => ({ thirdList: (thirdList ?? []).map(atFullScore) })),
  }))
  return {
    classes,
    addInfo: itemsIn(published.filter(isBonus)).map(item => ({ ...item, selfScore: 0, denyReason: '' })),
    definedInfo: classNamed('否决项'),
    explainInfo: classNamed('说明'),
    denyValue: '0',
    denyReason: '',
  }
}

const atFullScore = (item: CheckItem): ScoredItem => ({ ...item, scoreActual: Number(item.score) || undefined, questionList: [] })

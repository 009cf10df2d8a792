import type { ChecklistItem } from '../../../records/campaign/checklist'
import { conforms, needsJudgement } from '../../../records/campaign/checklist'
import { choices } from '../../../records/campaign/checklistTables'
import { is } from '../../../records/codes'

const ticksOf = ({ checkResults }: ChecklistItem) => String(checkResults ?? '').split(',').filter(Boolean)

/** Which fields the item needs, given its answers so far. */
export function visibleFieldsOf(item: ChecklistItem) {
  const { secondId, dataFrom, checkResults, checkResultsOther = '', problemFlag, number } = item
  const isOther = dataFrom === 't5'
  const isSecondary = secondId === 'csgf01'
  const deviates = needsJudgement(item)
  const isUnidentified = isSecondary && is(checkResults, 1) && is(checkResultsOther, 0, 3)
  return {
    result: !isOther,
    identification: isSecondary && is(checkResults, 1),
    judgement: deviates,
    problem: isOther || isUnidentified || (deviates && is(problemFlag, 1)),
    explanation: deviates && is(problemFlag, 0),
    photos: isOther || number !== undefined || !!problemFlag || !!checkResults,
  }
}

/** If the item conforms, it is no problem. Its texts are kept, in case the answer was a mistake. */
function setResult(item: ChecklistItem, checkResults: string) {
  item.checkResults = checkResults
  if (conforms(item))
    item.problemFlag = ''
}

/** Answers yes or no, or toggles one of several options. */
export function setAnswer(item: ChecklistItem, code: string) {
  const choice = choices[item.secondId]
  if (!choice)
    return setResult(item, code)
  const { options, exclusive } = choice
  const ticks = ticksOf(item)
  if (code !== exclusive && exclusive && ticks.includes(exclusive))
    return
  const willBeTicked = (other: string) => other === code ? !ticks.includes(code) : code !== exclusive && ticks.includes(other)
  setResult(item, options.map(({ code }) => code).filter(willBeTicked).join())
}

export const isTicked = (item: ChecklistItem, code: string) => ticksOf(item).includes(code)

/**
 * The label of a stored answer. An unanswered item has none, except those with an exclusive option: there, nothing ticked means "no".
 * The item about waste that enters a landfill has options too, but its older answers are a plain yes or no.
 */
export function answerLabelOf(item: ChecklistItem): '是' | '否' | undefined {
  const hasExclusiveOption = !!choices[item.secondId]?.exclusive
  if (is(item.checkResults, '') && !hasExclusiveOption)
    return undefined
  return conforms(item) || (is(item.checkResults, 1) && !hasExclusiveOption) ? '是' : '否'
}

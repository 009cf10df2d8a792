import type { ScoreField, StandardPage } from '../../records/siteAssessment'
import { computed, ref } from 'vue'
import { numbersToStrings } from '../../records/codes'
import { answersOf, faultOf, itemsOf } from '../../records/siteAssessment'
import { HandledError } from '../../shell/handledError'
import { popup } from '../../shell/layers'
import { recordForm } from './recordForm'

/** Scores the standard page by page. The input is kept when the page changes. */
export function scoring(scoreField: ScoreField, load: () => Promise<StandardPage[] | null>) {
  const pages = ref<StandardPage[]>([])
  const index = ref(0)

  const summary = computed(() => answersOf(pages.value, scoreField))
  const form = recordForm(load, applyStandard, () => summary.value)
  const isLast = computed(() => index.value === pages.value.length - 1)

  /** The total to save: empty, unless the last page is shown, everything is answered or a total was saved before. */
  const totalToSave = (savedTotal: string) => isLast.value || summary.value.isComplete || Number(savedTotal) ? summary.value.total : ''

  function applyStandard(standard: StandardPage[] | null) {
    if (!standard?.length)
      throw new HandledError('nothing to score')
    pages.value = numbersToStrings(standard)
  }

  /** If something is wrong, turns to the first page with an error, shows the message and returns `true`. */
  function showFirstError(pagesToCheck = pages.value) {
    const faults = pagesToCheck.map((page) => {
      const isShown = page === pages.value[index.value]
      return itemsOf([page]).map(item => faultOf(item, scoreField, isShown)).find(Boolean)
    })
    const firstFaulty = faults.findIndex(Boolean)
    if (firstFaulty < 0)
      return false
    index.value = pages.value.indexOf(pagesToCheck[firstFaulty])
    popup(faults[firstFaulty]!)
    return true
  }

  return {
    form,
    page: computed(() => pages.value[index.value]),
    pageNumber: computed(() => `${index.value + 1} / ${pages.value.length}`),
    index,
    summary,
    isLast,
    totalToSave,
    showFirstError,
    nextPage: () => showFirstError([pages.value[index.value]]) || index.value++,
  }
}

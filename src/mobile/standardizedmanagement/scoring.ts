import type { Score, StandardPage } from '../../records/siteAssessment'
import { computed, ref } from 'vue'
import { asTexts } from '../../records/codes'
import { answersOf, faultOf, itemsOf } from '../../records/siteAssessment'
import { popup } from '../../shell/layers'
import { Stopped } from '../../shell/stopped'
import { recordForm } from './recordForm'

/** Scores the standard page by page. The input is kept when the page changes. */
export function scoring(score: Score, load: () => Promise<StandardPage[] | null>) {
  const pages = ref<StandardPage[]>([])
  const index = ref(0)

  const given = computed(() => answersOf(pages.value, score))
  const form = recordForm(load, take, () => given.value)
  const isLast = computed(() => index.value === pages.value.length - 1)

  /** The total to save. It stays empty until the last page is reached or everything is answered, unless a total was saved before. */
  const totalAfter = (known: string) => isLast.value || given.value.isWhole || Number(known) ? given.value.total : ''

  function take(standard: StandardPage[] | null) {
    if (!standard?.length)
      throw new Stopped('nothing to score')
    pages.value = asTexts(standard)
  }

  /** If something is wrong, turns to the first page with an error, shows the message and returns `true`. */
  function tellFault(checked = pages.value) {
    const faults = checked.map((page) => {
      const isShown = page === pages.value[index.value]
      return itemsOf([page]).map(item => faultOf(item, score, isShown)).find(Boolean)
    })
    const wrong = faults.findIndex(Boolean)
    if (wrong < 0)
      return false
    index.value = pages.value.indexOf(checked[wrong])
    popup(faults[wrong]!)
    return true
  }

  return {
    form,
    page: computed(() => pages.value[index.value]),
    place: computed(() => `${index.value + 1} / ${pages.value.length}`),
    index,
    given,
    isLast,
    totalAfter,
    tellFault,
    next: () => tellFault([pages.value[index.value]]) || index.value++,
  }
}

import type { Score, StandardPage } from '../../records/assessment'
import { computed, ref } from 'vue'
import { answersOf, faultOf, itemsOf } from '../../records/assessment'
import { closeWithBackKey } from '../../shell/backKey'
import { confirm, popup } from '../../shell/layers'
import { goBack } from '../../shell/router'
import { asked } from './asked'

/** The standard page by page, while somebody scores it. What is typed stays, whatever page is shown, and isn't left unasked. */
export function scoring(score: Score, load: () => Promise<StandardPage[] | null>) {
  const pages = ref<StandardPage[]>([])
  const index = ref(0)
  const saved = ref<string>()

  const given = computed(() => answersOf(pages.value, score))
  const mark = () => JSON.stringify(given.value)
  const isUnsaved = computed(() => !!saved.value && mark() !== saved.value)

  /** Turns to the first page on which something is wrong, and tells what. */
  function isSound(checked = pages.value) {
    const faults = checked.map((page) => {
      const isShown = page === pages.value[index.value]
      return itemsOf([page]).map(item => faultOf(item, score, isShown)).find(Boolean)
    })
    const wrong = faults.findIndex(Boolean)
    if (wrong < 0)
      return true
    index.value = pages.value.indexOf(checked[wrong])
    popup(faults[wrong]!, { title: '提示' })
    return false
  }

  async function leave(go: () => unknown) {
    if (!isUnsaved.value || await confirm('得分尚未保存，是否离开？'))
      go()
  }

  closeWithBackKey(() => isUnsaved.value, () => leave(goBack))

  /** Everything is on the server now. */
  const settle = () => saved.value = mark()

  const reply = asked(load, (standard) => {
    pages.value = standard ?? []
    settle()
  })

  return {
    reply,
    page: computed(() => pages.value[index.value]),
    place: computed(() => `${index.value + 1} / ${pages.value.length}`),
    index,
    given,
    isLast: computed(() => index.value === pages.value.length - 1),
    settle,
    leave,
    isSound,
    next: () => isSound([pages.value[index.value]]) && index.value++,
  }
}

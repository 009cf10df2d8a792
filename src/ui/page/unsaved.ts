import { computed, ref } from 'vue'
import { closeWithBackKey } from '../../shell/backKey'
import { confirm } from '../../shell/layers'
import { goBack, useIsShown } from '../../shell/router'

/**
 * What is filled in on a screen: neither its arrow nor the back key leaves it unasked before it is saved.
 * Content that isn't there yet can't be unsaved; `settle` takes it as it stands.
 */
export function unsaved(content: () => unknown) {
  const isShown = useIsShown()
  const written = computed((): string | undefined => JSON.stringify(content()))
  const saved = ref(written.value)
  const isUnsaved = computed(() => saved.value !== undefined && written.value !== saved.value)
  const settle = () => saved.value = written.value

  async function leave(go: () => unknown) {
    if (!isUnsaved.value || await mayDrop())
      go()
  }

  // From the beginning: what opens above the screen takes the key first.
  closeWithBackKey(() => isShown.value, () => leave(goBack))
  return { isUnsaved, settle, leave }
}

export const mayDrop = () => confirm('填写的内容尚未保存，是否离开？')

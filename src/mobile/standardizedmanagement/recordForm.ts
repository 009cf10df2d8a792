import { computed, reactive, ref } from 'vue'
import { closeWithBackKey } from '../../shell/backKey'
import { busy, confirm } from '../../shell/layers'
import { goBack, useIsShown } from '../../shell/router'

export type RecordForm = ReturnType<typeof recordForm>

/** A form that begins with what the server has: it can't be filled in before, and isn't left unasked with something unsaved in it. */
export function recordForm<T>(request: () => Promise<T>, take: (reply: T) => void, content: () => unknown) {
  const state = ref<'' | 'ready' | 'failed'>('')
  const saved = ref('')
  const written = computed(() => JSON.stringify(content()))
  const isUnsaved = computed(() => state.value === 'ready' && written.value !== saved.value)
  const settle = () => saved.value = written.value

  async function load() {
    try {
      take(await busy('加载中...', request()))
      settle()
      state.value = 'ready'
    }
    finally {
      state.value ||= 'failed'
    }
  }

  async function leave(go: () => unknown) {
    if (!isUnsaved.value || await confirm('填写的内容尚未保存，是否离开？'))
      go()
  }

  const isShown = useIsShown()
  closeWithBackKey(() => isShown.value && isUnsaved.value, () => leave(goBack))
  load()
  return reactive({ state, isUnsaved, load, settle, leave })
}

import { reactive, ref } from 'vue'
import { busy } from '../../shell/layers'
import { unsaved } from '../../ui/page/unsaved'

export type RecordForm = ReturnType<typeof recordForm>

/** A form that begins with what the server has: it can't be filled in before, and isn't left unasked with something unsaved in it. */
export function recordForm<T>(request: () => Promise<T>, take: (reply: T) => void, content: () => unknown) {
  const state = ref<'' | 'ready' | 'failed'>('')
  const form = unsaved(() => state.value === 'ready' ? content() : undefined)

  async function load() {
    try {
      take(await busy('加载中...', request()))
      state.value = 'ready'
      form.settle()
    }
    catch (error) {
      // What was just saved would be added again by a form that doesn't know it yet.
      state.value = 'failed'
      form.settle()
      throw error
    }
  }

  load()
  return reactive({ state, load, ...form })
}

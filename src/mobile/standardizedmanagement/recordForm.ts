import { reactive, ref } from 'vue'
import { busy } from '../../shell/layers'
import { useUnsavedGuard } from '../../ui/page/unsaved'

export type RecordForm = ReturnType<typeof recordForm>

/** A form that can only be filled in after its record is loaded. Leaving it with unsaved input needs a confirmation. */
export function recordForm<T>(request: () => Promise<T>, apply: (reply: T) => void, content: () => unknown) {
  const state = ref<'' | 'ready' | 'failed'>('')
  const form = useUnsavedGuard(() => state.value === 'ready' ? content() : undefined)

  async function load() {
    try {
      apply(await busy('加载中...', request()))
      state.value = 'ready'
      form.markSaved()
    }
    catch (error) {
      // Hides the form: if this was a reload after a save, it lacks the new ids and would add the same entries again.
      state.value = 'failed'
      form.markSaved()
      throw error
    }
  }

  load()
  return reactive({ state, load, ...form })
}

import { reactive, ref, shallowRef } from 'vue'

/** The record that a sheet shows. It stays set while the sheet closes, so that its content doesn't vanish too early. */
export function useRecordSheet<T>() {
  const record = shallowRef<T>()
  const isOpen = ref(false)
  return reactive({
    record,
    isOpen,
    show(chosen: T) {
      record.value = chosen
      isOpen.value = true
    },
  })
}

import { reactive, ref, shallowRef } from 'vue'

/** The record that a sheet tells of. It stays while the sheet closes. */
export function useOpened<T>() {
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

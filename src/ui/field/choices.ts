import { computed } from 'vue'
import { latest } from '../page/latest'

/** The options of a field, loaded from the server once, when the screen opens. */
export function choices<T>(request: () => Promise<T[] | null | undefined>) {
  const found = latest(request, { once: true })
  return computed(() => found.value ?? [])
}

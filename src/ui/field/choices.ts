import { computed } from 'vue'
import { latest } from '../page/latest'

/** What a field offers, as the server has it when the screen opens. */
export function choices<T>(request: () => Promise<T[] | null | undefined>) {
  const found = latest(request, { once: true })
  return computed(() => found.value ?? [])
}

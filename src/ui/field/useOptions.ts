import { computed } from 'vue'
import { useQuery } from '../page/useQuery'

/** The options of a field, loaded from the server once, when the screen opens. */
export function useOptions<T>(request: () => Promise<T[] | null | undefined>) {
  const options = useQuery(request, { once: true })
  return computed(() => options.value ?? [])
}

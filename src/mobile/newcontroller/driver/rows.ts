import { useQuery } from '../../../ui/page/useQuery'
import { $shttp } from '../shared/http'

/** The rows that a transport operation returns. */
export function rowsOf<T>(operation: string, body: object) {
  return useQuery(async () => (await $shttp.post<{ aaData: T[] | null }>(`/TransportDWdaiqueren/${operation}`, body)).aaData ?? [])
}

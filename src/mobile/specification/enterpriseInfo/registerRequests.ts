import type { Page } from '../../../ui/list/pagedList'
import type { QueryRef } from '../../../ui/page/useQuery'
import { watch } from 'vue'
import { $nationalRegister } from '../../../shell/nationalRegister'
import { useQuery } from '../../../ui/page/useQuery'

/** A request that needs the result of an earlier one. Until there is one, it isn't sent and its value stays `undefined`. */
export function loadAfter<A, B>(earlier: QueryRef<A>, request: (result: NonNullable<A>) => Promise<B>): QueryRef<B | undefined> {
  const query = useQuery(async () => earlier.value ? await request(earlier.value) : undefined)
  watch(earlier, () => query.reload())
  return query
}

/** The rows of one page from the national register. */
export async function fetchRows<T>(operation: string, params: object) {
  return (await $nationalRegister.post<Page<T> | null>(operation, params))?.result ?? []
}

/** A name without what the servers spell differently: spaces, and full-width or half-width brackets. */
const comparable = (name: string) => name.normalize('NFKC').replace(/\s/g, '')

/** An enterprise's report. The register also finds the reports of others whose names contain this one, such as branches. */
export async function fetchReport<T>(list: string, filter: { dwmc: string, [field: string]: unknown }) {
  const reports = await fetchRows<T & { bbbh: string, dwmc?: string | null }>(`${list}/1/10`, filter)
  return reports.find(({ dwmc }) => !dwmc || comparable(dwmc) === comparable(filter.dwmc))
}

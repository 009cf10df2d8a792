import { keptList } from '../../../ui/list/pagedList'
import { $shttp } from './http'
import { userParm } from './session'

interface Options<T> {
  /** What all of them are, told above the rows. It is '' for a search whose rows the server doesn't count. */
  count?: (searched: any) => Promise<string | string[]>
  size?: number
  /** Where rows can be chosen: a chosen row that is gone is given back. */
  chosen?: { renew: (earlier: T[], present: T[]) => void }
}

/** The rows of a paged request of the older interface, which doesn't tell their number: they go on while pages come back full. */
export function olderList<T extends object>(path: string, filter: () => object = () => ({}), { count, ...options }: Options<T> = {}) {
  return keptList<T>(async (currentpage, limitcount, searched) => {
    const { aaData } = await $shttp.post<{ aaData: T[] | null }>(path, { userid: userParm().userid, ...searched, currentpage, limitcount })
    const result = aaData ?? []
    const isFull = result.length === limitcount
    return { result, recordCount: (currentpage - 1) * limitcount + result.length + Number(isFull) }
  }, filter, { ...options, totals: count })
}

import { keptList } from '../../../ui/pagedList'
import { $shttp } from './http'
import { userParm } from './session'

interface Options {
  /** What all of them are, told above the rows. */
  count?: () => Promise<string>
  size?: number
}

/** The rows of a paged request of the older interface, which doesn't tell their number: they go on while pages come back full. */
export function olderList<T extends object>(path: string, filter: () => object = () => ({}), { count, size }: Options = {}) {
  return keptList<T>(async (currentpage, limitcount, searched) => {
    const { aaData } = await $shttp.post<{ aaData: T[] | null }>(path, { userid: userParm().userid, ...searched, currentpage, limitcount })
    const result = aaData ?? []
    const isFull = result.length === limitcount
    return { result, recordCount: (currentpage - 1) * limitcount + result.length + Number(isFull) }
  }, filter, { size, totals: count })
}

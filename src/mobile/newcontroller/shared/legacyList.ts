import { customPagedList } from '../../../ui/list/pagedList'
import { $shttp } from './http'
import { userParm } from './session'

interface Options<T> {
  /** The total shown above the rows; '' for searches that the server can't count. */
  count?: (searched: any) => Promise<string | string[]>
  size?: number
  /** The selection, if rows can be selected; it drops rows that no longer exist. */
  selection?: { refresh: (oldRows: T[], newRows: T[]) => void }
}

/** A paged list of the older API. Its replies have no total, so a full page means that more may follow. */
export function legacyList<T extends object>(path: string, filter: () => object = () => ({}), { count, ...options }: Options<T> = {}) {
  return customPagedList<T>(async (currentpage, limitcount, searched) => {
    const { aaData } = await $shttp.post<{ aaData: T[] | null }>(path, { userid: userParm().userid, ...searched, currentpage, limitcount })
    const result = aaData ?? []
    const isFull = result.length === limitcount
    return { result, recordCount: (currentpage - 1) * limitcount + result.length + Number(isFull) }
  }, filter, { ...options, totals: count })
}

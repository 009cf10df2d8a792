import type { PagedRows } from './pagedList'
import { shallowReactive } from 'vue'

/** Rows that come in one reply, for `PagedList`. */
export function wholeList<T extends object>(load: () => Promise<T[] | null>) {
  const list: Pick<PagedRows<T>, 'rows' | 'state' | 'more'> = shallowReactive({
    rows: [],
    state: 'waiting',
    async more() {
      list.state = 'loading'
      try {
        list.rows = await load() ?? []
        list.state = 'complete'
      }
      catch (error) {
        list.state = 'failed'
        throw error
      }
    },
  })
  return list
}

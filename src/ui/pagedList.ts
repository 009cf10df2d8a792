import { reactive } from 'vue'
import { $webhttp } from '../shell/http'

interface Page<T> {
  result: T[] | null
  recordCount: number
}

interface Options {
  size?: number
  /** The mobile API, where the list is one of its own. */
  api?: { post: <T>(path: string, data: unknown) => Promise<T> }
}

export interface PagedRows<T> {
  rows: T[]
  /** How many rows there are in all pages; unknown before the first reply. */
  total: number | null
  state: 'waiting' | 'loading' | 'failed' | 'complete'
  /** Starts again at page 1 with what the filter holds now. */
  search: () => Promise<void>
  /** Loads the next page, unless one is on its way. */
  more: () => Promise<void>
}

/** The rows of a paged request: one page at a time, all with the filter of their search. */
export function pagedList<T extends object>(path: string, filter: () => object = () => ({}), { size = 5, api = $webhttp }: Options = {}) {
  let body = { ...filter() }
  let search = 0
  let page = 0

  const list: PagedRows<T> = reactive<any>({
    rows: [],
    total: null,
    state: 'waiting',
    async search() {
      search++
      page = 0
      body = { ...filter() }
      Object.assign(list, { rows: [], total: null, state: 'waiting' })
      await list.more()
    },
    async more() {
      if (list.state === 'loading' || list.state === 'complete')
        return
      const mine = search
      list.state = 'loading'
      try {
        const reply = await api.post<Page<T>>(`${path}/${page + 1}/${size}`, body)
        if (mine === search)
          append(reply)
      }
      catch (error) {
        if (mine === search)
          list.state = 'failed'
        throw error
      }
    },
  })

  function append({ result, recordCount }: Page<T>) {
    list.rows.push(...result ?? [])
    list.total = Number(recordCount)
    page++
    list.state = page * size < recordCount && result?.length ? 'waiting' : 'complete'
  }

  return list
}

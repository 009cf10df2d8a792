import type { MaybeRefOrGetter } from 'vue'
import { computed, reactive, toRaw, toValue } from 'vue'
import { $webhttp } from '../../shell/http'
import { keepScreenMounted } from '../../shell/router'
import { useQuery } from '../page/useQuery'

export interface Page<T> {
  result?: T[] | null
  recordCount: number
}

/** The indexes of the first and the last row, both included. */
export type RowRange = [first: number, last: number]

export interface PagedRows<T> {
  rows: T[]
  /** How many rows there are in all pages; unknown before the first reply. */
  total: number | null
  state: 'waiting' | 'loading' | 'failed' | 'complete'
  /** The filter of the current search. Later input applies only to the next one. */
  appliedFilter: any
  /** The totals of the current search, if the list has any. */
  totals?: string
  /** Starts again at page 1 with what the filter holds now. */
  search: () => Promise<void>
  /** Loads the next page, unless one is on its way. */
  loadMore: () => Promise<void>
  /** Reloads the rows; in a long list only those around `range`. The old ones stay until the reply. With `quiet`, a failure isn't shown. */
  refresh: (range?: RowRange, quiet?: boolean) => Promise<unknown>
}

interface Options<T> {
  size?: MaybeRefOrGetter<number>
  /** Loads the totals for a filter, which are shown above the list. */
  totals?: (filter: any) => Promise<string | string[] | null>
  /** The selection, if rows can be selected. It is updated with each reply. */
  selection?: { refresh: (oldRows: T[], newRows: T[]) => void }
}

interface PagedOptions<T> extends Options<T> {
  /** For a list that isn't part of the business API. */
  api?: Pick<typeof $webhttp, 'post'>
}

/** A list that is loaded page by page, all pages with the filter of the same search. */
export function pagedList<T extends object>(path: string, filter?: () => object, { api = $webhttp, ...options }: PagedOptions<T> = {}) {
  return customPagedList<T>((page, size, filter, quiet) => api.post(`${path}/${page}/${size}`, filter, { quiet }), filter, options)
}

type Load<T> = (page: number, size: number, filter: any, quiet?: boolean) => Promise<Page<T> | null>

const maxRefreshedRows = 100

export const idOf = (row: any) => row.id ?? row.pkId ?? row.manifestCode

/** A paged list with its own way to load. Its screen stays mounted while another one is open; `PagedList` refreshes the rows on return. */
export function customPagedList<T extends object>(load: Load<T>, filter = () => ({}), { size = 5, totals, selection }: Options<T> = {}) {
  /** The filter without the spaces that pasted texts often have around them. */
  const trimmedFilter = () => Object.fromEntries(Object.entries(filter()).map(([field, value]) => [field, typeof value === 'string' ? value.trim() : value]))
  /** How many of the server's rows have been requested. */
  let requestedCount = 0
  let lastRequestId = 0
  let isRequesting = false
  let lastRequest: Promise<void>

  const list: PagedRows<T> = reactive<any>({
    rows: [],
    total: null,
    state: 'waiting',
    appliedFilter: trimmedFilter(),
    async search() {
      requestedCount = 0
      isRequesting = false
      Object.assign(list, { rows: [], total: null, state: 'waiting', appliedFilter: trimmedFilter() })
      totalsQuery?.reload()
      await list.loadMore()
    },
    async loadMore() {
      if (list.state === 'loading' || list.state === 'complete')
        return
      if (totalsQuery?.hasFailed.value)
        totalsQuery.retry()
      list.state = 'loading'
      // A refresh is still running: `PagedList` asks for the next page again after it.
      if (isRequesting)
        return
      const length = toValue(size)
      await request(Math.floor(requestedCount / length), length, newRows => newRows.slice(requestedCount % length))
    },
    async refresh(range = [0, 0], quiet = true) {
      if (!requestedCount)
        return list.state === 'failed' ? list.loadMore() : undefined
      const [first, last] = range.map(row => Math.min(row, requestedCount - 1))
      // Servers only return whole pages: finds the largest page that contains the range.
      let length = Math.min(requestedCount, Math.max(toValue(size), maxRefreshedRows))
      while (Math.floor(first / length) < Math.floor(last / length))
        length--
      const page = Math.floor(first / length)
      await request(page, length, (newRows) => {
        const oldRows = list.rows.splice(page * length)
        // Rows that new ones have pushed to the next page aren't gone, and stay selected.
        const coveredCount = newRows.length < length ? 0 : oldRows.findIndex(row => idOf(row) === idOf(newRows.at(-1))) + 1
        selection?.refresh(oldRows.slice(0, coveredCount || length), newRows)
        return newRows
      }, quiet)
    },
  })

  /** Only the latest request counts: the reply to an earlier one is dropped, and its caller waits for the latest instead. */
  const request = (...args: Parameters<typeof requestPage>) => lastRequest = requestPage(...args)

  async function requestPage(page: number, length: number, rowsToAppend: (newRows: T[]) => T[], quiet?: boolean) {
    const requestId = ++lastRequestId
    isRequesting = true
    try {
      const reply = await load(page + 1, length, list.appliedFilter, quiet)
      if (requestId !== lastRequestId)
        return lastRequest
      const newRows = reply?.result ?? []
      // What was selected in an earlier search may have changed since.
      selection?.refresh(newRows, newRows)
      append(rowsToAppend(newRows))
      requestedCount = (page + 1) * length
      list.total = Number(reply?.recordCount ?? 0)
      list.state = requestedCount < list.total && newRows.length ? 'waiting' : 'complete'
    }
    catch (error) {
      if (requestId === lastRequestId && list.state === 'loading')
        list.state = 'failed'
      throw error
    }
    finally {
      if (requestId === lastRequestId)
        isRequesting = false
    }
  }

  /** Skips rows that are in the list already, because new ones have pushed them to the next page. */
  function append(rows: T[]) {
    const rowsById = new Map(toRaw(list.rows).map(row => [idOf(row), row]))
    list.rows.push(...rows.filter(row => JSON.stringify(row) !== JSON.stringify(rowsById.get(idOf(row)))))
  }

  keepScreenMounted()
  // If the rows couldn't be loaded either, the list's own retry button covers both.
  const totalsQuery = totals && useQuery(() => totals(list.appliedFilter), { offersRetry: () => !['loading', 'failed'].includes(list.state) })
  if (totalsQuery)
    Object.assign(list, { totals: computed(() => [totalsQuery.value ?? '–'].flat().join('\n')) })
  return list
}

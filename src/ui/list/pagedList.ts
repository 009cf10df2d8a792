import type { MaybeRefOrGetter } from 'vue'
import { computed, reactive, toRaw, toValue } from 'vue'
import { $webhttp } from '../../shell/http'
import { keepScreenMounted } from '../../shell/router'
import { requestsOfScreen, useQuery } from '../page/useQuery'

export interface Page<T> {
  result: T[] | null
  recordCount: number
}

/** The indexes of the first and the last visible row. */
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
  more: () => Promise<void>
  /** Reloads the rows; in a long list only those around `place`. The old ones stay until the reply. With `quiet`, a failure isn't shown. */
  refresh: (place?: RowRange, quiet?: boolean) => Promise<unknown>
}

interface Options<T> {
  size?: MaybeRefOrGetter<number>
  /** Loads the totals for a filter, which are shown above the list. */
  totals?: (filter: any) => Promise<string | string[] | null>
  /** The selection, if rows can be chosen. It is updated with each reply. */
  chosen?: { refresh: (earlier: T[], present: T[]) => void }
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

const mostRenewed = 100

export const idOf = (row: any) => row.id ?? row.pkId ?? row.manifestCode

/** A paged list with its own way to load. Its screen stays mounted while another one is open; `PagedList` refreshes the rows on return. */
export function customPagedList<T extends object>(load: Load<T>, filter = () => ({}), { size = 5, totals, chosen }: Options<T> = {}) {
  /** The filter without the spaces that pasted texts often have around them. */
  const asked = () => Object.fromEntries(Object.entries(filter()).map(([field, value]) => [field, typeof value === 'string' ? value.trim() : value]))
  /** How many of the server's rows have been requested. */
  let reached = 0
  let turn = 0
  let isAsked = false
  let newest: Promise<void>

  const list: PagedRows<T> = reactive<any>({
    rows: [],
    total: null,
    state: 'waiting',
    appliedFilter: asked(),
    async search() {
      reached = 0
      isAsked = false
      Object.assign(list, { rows: [], total: null, state: 'waiting', appliedFilter: asked() })
      sums?.reload()
      await list.more()
    },
    async more() {
      if (list.state === 'loading' || list.state === 'complete')
        return
      if (sums?.hasFailed.value)
        sums.retry()
      list.state = 'loading'
      // A refresh is still running: `PagedList` asks for the next page again after it.
      if (isAsked)
        return
      const length = toValue(size)
      await ask(Math.floor(reached / length), length, present => present.slice(reached % length))
    },
    async refresh(place = [0, 0], quiet = true) {
      if (!reached)
        return list.state === 'failed' ? list.more() : undefined
      const [first, last] = place.map(row => Math.min(row, reached - 1))
      // Servers only return whole pages: finds the largest page that contains the place.
      let length = Math.min(reached, Math.max(toValue(size), mostRenewed))
      while (Math.floor(first / length) < Math.floor(last / length))
        length--
      const page = Math.floor(first / length)
      await ask(page, length, (present) => {
        const earlier = list.rows.splice(page * length)
        // Rows that new ones have pushed to the next page aren't gone, and stay chosen.
        const renewed = present.length < length ? 0 : earlier.findIndex(row => idOf(row) === idOf(present.at(-1))) + 1
        chosen?.refresh(earlier.slice(0, renewed || length), present)
        return present
      }, quiet)
    },
  })

  /** Only the latest request counts: the reply to an earlier one is dropped, and its caller waits for the latest instead. */
  const ask = (...question: Parameters<typeof askFor>) => newest = askFor(...question)

  async function askFor(page: number, length: number, take: (present: T[]) => T[], quiet?: boolean) {
    const mine = ++turn
    isAsked = true
    try {
      const reply = await load(page + 1, length, list.appliedFilter, quiet)
      if (mine !== turn)
        return newest
      const present = reply?.result ?? []
      // What was chosen in an earlier search may have changed since.
      chosen?.refresh(present, present)
      append(take(present))
      reached = (page + 1) * length
      list.total = Number(reply?.recordCount ?? 0)
      list.state = reached < list.total && present.length ? 'waiting' : 'complete'
    }
    catch (error) {
      if (mine === turn && list.state === 'loading')
        list.state = 'failed'
      throw error
    }
    finally {
      if (mine === turn)
        isAsked = false
    }
  }

  /** Skips rows that are in the list already, because new ones have pushed them to the next page. */
  function append(rows: T[]) {
    const known = new Map(toRaw(list.rows).map(row => [idOf(row), row]))
    list.rows.push(...rows.filter(row => JSON.stringify(row) !== JSON.stringify(known.get(idOf(row)))))
  }

  keepScreenMounted()
  const sums = totals && useQuery(() => totals(list.appliedFilter))
  if (sums) {
    // If the rows couldn't be loaded either, the list's own retry button covers both.
    const parts = requestsOfScreen()
    parts.delete(sums)
    parts.add({ retry: sums.retry, hasFailed: computed(() => sums.hasFailed.value && !['loading', 'failed'].includes(list.state)) })
    Object.assign(list, { totals: computed(() => [sums.value ?? '–'].flat().join('\n')) })
  }
  return list
}

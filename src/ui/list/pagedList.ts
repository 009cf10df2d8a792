import type { MaybeRefOrGetter } from 'vue'
import { computed, reactive, toRaw, toValue } from 'vue'
import { $webhttp } from '../../shell/http'
import { holdScreen } from '../../shell/router'
import { askedByScreen, latest } from '../page/latest'

export interface Page<T> {
  result: T[] | null
  recordCount: number
}

/** The first and the last row that the user sees. */
export type Place = [first: number, last: number]

export interface PagedRows<T> {
  rows: T[]
  /** How many rows there are in all pages; unknown before the first reply. */
  total: number | null
  state: 'waiting' | 'loading' | 'failed' | 'complete'
  /** The filter of the present search. What was typed since takes no part in the list. */
  searched: any
  /** What the rows of the present search add up to, where the list tells it. */
  totals?: string
  /** Starts again at page 1 with what the filter holds now. */
  search: () => Promise<void>
  /** Loads the next page, unless one is on its way. */
  more: () => Promise<void>
  /** Asks again for the rows that are there, at most for those around the place. They stay until the reply, and `quiet` with a failure. */
  refresh: (place?: Place, quiet?: boolean) => Promise<unknown>
}

interface Options<T> {
  size?: MaybeRefOrGetter<number>
  /** What the rows of a filter add up to, told above the list. */
  totals?: (filter: any) => Promise<string | string[] | null>
  /** Where rows can be chosen: a chosen row that is gone is given back. */
  chosen?: { renew: (earlier: T[], present: T[]) => void }
}

interface PagedOptions<T> extends Options<T> {
  /** The mobile API, where the list is one of its own. */
  api?: Pick<typeof $webhttp, 'post'>
}

/** The rows of a paged request: one page at a time, all with the filter of their search. */
export function pagedList<T extends object>(path: string, filter?: () => object, { api = $webhttp, ...options }: PagedOptions<T> = {}) {
  return keptList<T>((page, size, filter, quiet) => api.post(`${path}/${page}/${size}`, filter, { quiet }), filter, options)
}

type Load<T> = (page: number, size: number, filter: any, quiet?: boolean) => Promise<Page<T> | null>

const mostRenewed = 100

export const idOf = (row: any) => row.id ?? row.pkId ?? row.manifestCode

/** The screen that is being set up is held with its list, which `PagedList` renews when it is shown again. */
export function keptList<T extends object>(load: Load<T>, filter = () => ({}), { size = 5, totals, chosen }: Options<T> = {}) {
  /** A pasted text brings blanks along. */
  const asked = () => Object.fromEntries(Object.entries(filter()).map(([field, value]) => [field, typeof value === 'string' ? value.trim() : value]))
  /** How far the server's rows have been asked for. */
  let reached = 0
  let turn = 0
  let isAsked = false
  let newest: Promise<void>

  const list: PagedRows<T> = reactive<any>({
    rows: [],
    total: null,
    state: 'waiting',
    searched: asked(),
    async search() {
      reached = 0
      isAsked = false
      Object.assign(list, { rows: [], total: null, state: 'waiting', searched: asked() })
      sums?.ask()
      await list.more()
    },
    async more() {
      if (list.state === 'loading' || list.state === 'complete')
        return
      if (sums?.hasFailed.value)
        sums.again()
      list.state = 'loading'
      // After a renewal that is on its way, the next page is asked for again.
      if (isAsked)
        return
      const length = toValue(size)
      await ask(Math.floor(reached / length), length, present => present.slice(reached % length))
    },
    async refresh(place = [0, 0], quiet = true) {
      if (!reached)
        return list.state === 'failed' ? list.more() : undefined
      const [first, last] = place.map(row => Math.min(row, reached - 1))
      // Servers give whole pages only: the largest one that holds the place.
      let length = Math.min(reached, Math.max(toValue(size), mostRenewed))
      while (Math.floor(first / length) < Math.floor(last / length))
        length--
      const page = Math.floor(first / length)
      await ask(page, length, (present) => {
        const earlier = list.rows.splice(page * length)
        // What new rows have pushed to the next page isn't gone.
        const renewed = present.length < length ? 0 : earlier.findIndex(row => idOf(row) === idOf(present.at(-1))) + 1
        chosen?.renew(earlier.slice(0, renewed || length), present)
        return present
      }, quiet)
    },
  })

  /** One request at a time: a search and a renewal drop the reply to the one before, and whoever waits for it waits for theirs. */
  const ask = (...question: Parameters<typeof askFor>) => newest = askFor(...question)

  async function askFor(page: number, length: number, take: (present: T[]) => T[], quiet?: boolean) {
    const mine = ++turn
    isAsked = true
    try {
      const reply = await load(page + 1, length, list.searched, quiet)
      if (mine !== turn)
        return newest
      const present = reply?.result ?? []
      // What was chosen in an earlier search may have changed since.
      chosen?.renew(present, present)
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

  /** A row that a new one has pushed to the next page stands once. */
  function append(rows: T[]) {
    const known = new Map(toRaw(list.rows).map(row => [idOf(row), row]))
    list.rows.push(...rows.filter(row => JSON.stringify(row) !== JSON.stringify(known.get(idOf(row)))))
  }

  holdScreen()
  const sums = totals && latest(() => totals(list.searched))
  if (sums) {
    // Where the rows are missing too, the list's own button asks for both.
    const parts = askedByScreen()
    parts.delete(sums)
    parts.add({ again: sums.again, hasFailed: computed(() => sums.hasFailed.value && !['loading', 'failed'].includes(list.state)) })
    Object.assign(list, { totals: computed(() => [sums.value ?? '–'].flat().join('\n')) })
  }
  return list
}

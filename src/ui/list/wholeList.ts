import { customPagedList } from './pagedList'

/** Rows that come in one reply, for `PagedList`. */
export function wholeList<T extends object>(load: (filter: any) => Promise<T[] | null | undefined>, filter?: () => object) {
  return customPagedList<T>(async (_page, _size, filter) => {
    const result = await load(filter)
    return { result, recordCount: result?.length ?? 0 }
  }, filter, { size: Number.MAX_SAFE_INTEGER })
}

/** The same for rows that the user selects or edits in the list itself: it isn't refreshed, as that would undo their input. */
export function unrefreshedList<T extends object>(load: () => Promise<T[] | null>) {
  return Object.assign(wholeList<T>(load), { refresh: async () => {} })
}

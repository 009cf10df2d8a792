import type { Ref, ShallowRef } from 'vue'
import { onScopeDispose, shallowReactive, shallowRef } from 'vue'
import { onScreenShown } from '../../shell/router'
import { perScreen } from './perScreen'

export interface RetryableRequest {
  retry: () => Promise<void>
  /** Whether the last request failed. */
  hasFailed: Readonly<Ref<boolean>>
  /** False while the user can do without the result, or another button repeats the request. */
  offersRetry?: () => boolean
}

export interface QueryRef<T> extends ShallowRef<T | undefined>, RetryableRequest {
  /** Drops the current result and requests a new one, after what it depends on has changed. */
  reload: () => Promise<void>
  /** Repeats the request in the background; the current result stays until the reply. */
  refresh: () => Promise<void>
}

/** The requests that the retry button of the screen repeats. Those with a retry button of their own are removed from here. */
export const requestsOfScreen = perScreen(() => shallowReactive(new Set<RetryableRequest>()))

/**
 * A result from the server, for the screen that is being set up; undefined until the first successful reply.
 * It is requested at once, and again whenever the screen is shown. If a request fails, the last result stays and the screen offers a retry.
 * A late reply to an earlier request is dropped. With `once` it isn't refreshed, for data that the user edits or that doesn't change.
 */
export function useQuery<T>(request: () => Promise<T>, { once = false, offersRetry }: { once?: boolean, offersRetry?: () => boolean } = {}): QueryRef<T> {
  const result = shallowRef<T>()
  const hasFailed = shallowRef(false)
  let lastRequestId = 0

  async function refresh() {
    const requestId = ++lastRequestId
    const apply = (value?: T, failed = false) => requestId === lastRequestId && ([result.value, hasFailed.value] = [value, failed])
    try {
      apply(await request())
    }
    catch (error) {
      apply(result.value, true)
      throw error
    }
  }

  function retry() {
    hasFailed.value = false
    return refresh()
  }

  function reload() {
    result.value = undefined
    return retry()
  }

  const query = Object.assign(result, { retry, reload, refresh, hasFailed, offersRetry })
  const queries = requestsOfScreen()
  queries.add(query)
  onScopeDispose(() => queries.delete(query))
  if (once)
    refresh()
  else
    onScreenShown(refresh)
  return query
}

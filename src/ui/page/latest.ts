import type { Ref, ShallowRef } from 'vue'
import { onScopeDispose, shallowReactive, shallowRef } from 'vue'
import { onEntered } from '../../shell/router'
import { ofScreen } from './ofScreen'

/** A request that can be repeated. */
export interface Asked {
  /** Retries the request. */
  again: () => Promise<void>
  /** Whether the last request failed. */
  hasFailed: Readonly<Ref<boolean>>
}

export interface Latest<T> extends ShallowRef<T | undefined>, Asked {
  /** Starts a new query; the current result no longer belongs to it. */
  ask: () => Promise<void>
  /** Repeats the request in the background; the current result stays until the reply. */
  renew: () => Promise<void>
}

/** All requests of the screen that can be repeated. */
export const askedByScreen = ofScreen(() => shallowReactive(new Set<Asked>()))

/**
 * A result from the server, for the screen that is being set up; undefined until the first successful reply.
 * It is requested at once, and again whenever the screen is shown. If a request fails, the last result stays and the screen offers a retry.
 * A late reply to an earlier request is dropped. With `once` it isn't refreshed, for data that the user edits or that doesn't change.
 */
export function latest<T>(request: () => Promise<T>, { once = false } = {}): Latest<T> {
  const answer = shallowRef<T>()
  const hasFailed = shallowRef(false)
  let questions = 0

  async function renew() {
    const mine = ++questions
    const take = (value?: T, failed = false) => mine === questions && ([answer.value, hasFailed.value] = [value, failed])
    try {
      take(await request())
    }
    catch (error) {
      take(answer.value, true)
      throw error
    }
  }

  function again() {
    hasFailed.value = false
    return renew()
  }

  function ask() {
    answer.value = undefined
    return again()
  }

  const part = Object.assign(answer, { again, ask, renew, hasFailed })
  const parts = askedByScreen()
  parts.add(part)
  onScopeDispose(() => parts.delete(part))
  if (once)
    renew()
  else
    onEntered(renew)
  return part
}

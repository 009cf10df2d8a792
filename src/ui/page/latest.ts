import type { ShallowRef } from 'vue'
import { shallowRef } from 'vue'
import { onEntered } from '../../shell/router'

export interface Latest<T> extends ShallowRef<T | undefined> {
  /** Asks anew. */
  ask: () => Promise<void>
  /** Nothing came to the last question. */
  hasFailed: ShallowRef<boolean>
}

/**
 * A figure, a text or a record from the server, for the screen that is being set up. Its value is unknown until the server's own "200".
 * It is asked for at once, quietly again whenever the screen is shown, and anew by `ask`. A late reply to an earlier question is dropped.
 * What the user changes on the screen comes only `once`.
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
      take(undefined, true)
      throw error
    }
  }

  function ask() {
    answer.value = undefined
    hasFailed.value = false
    return renew()
  }

  if (once)
    renew()
  else
    onEntered(renew)
  return Object.assign(answer, { ask, hasFailed })
}

import type { Ref, ShallowRef } from 'vue'
import { onScopeDispose, shallowReactive, shallowRef } from 'vue'
import { onEntered } from '../../shell/router'
import { ofScreen } from './ofScreen'

/** What was asked for, and can be asked for again. */
export interface Asked {
  /** Asks for the same once more. */
  again: () => Promise<void>
  /** Nothing came to the last question. */
  hasFailed: Readonly<Ref<boolean>>
}

export interface Latest<T> extends ShallowRef<T | undefined>, Asked {
  /** Asks something else: what there is answers that no more. */
  ask: () => Promise<void>
  /** Asks quietly, and keeps what there is until a reply comes. */
  renew: () => Promise<void>
}

/** All that the screen has asked for. */
export const askedByScreen = ofScreen(() => shallowReactive(new Set<Asked>()))

/**
 * A figure, a text or a record from the server, for the screen that is being set up. Its value is unknown until the server's own "200".
 * It is asked for at once, quietly again whenever the screen is shown, and anew by `ask`; when it fails, what there was stays, and the screen offers to ask again.
 * A late reply to an earlier question is dropped. What the user changes on the screen comes only `once`.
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

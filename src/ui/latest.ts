import { shallowRef } from 'vue'
import { onEntered } from '../shell/router'

/**
 * A figure or a text from the server, for the screen that is being set up. Its value is unknown until the server's own "200".
 * It is asked for at once, quietly again whenever the screen is shown, and anew by `ask`. A late reply to an earlier question is dropped.
 */
export function latest<T>(request: () => Promise<T>) {
  const answer = shallowRef<T>()
  let questions = 0

  async function renew() {
    const mine = ++questions
    const take = (value?: T) => mine === questions && (answer.value = value)
    try {
      take(await request())
    }
    catch (error) {
      take()
      throw error
    }
  }

  function ask() {
    answer.value = undefined
    return renew()
  }

  onEntered(renew)
  return Object.assign(answer, { ask })
}

import { shallowReactive } from 'vue'

/** What the server says about the present filter, asked at once and again by `ask`. A late reply to an earlier question is dropped. */
export function latest<T>(request: () => Promise<T>) {
  let questions = 0
  const answer = shallowReactive({
    value: undefined as T | undefined,
    async ask() {
      const mine = ++questions
      answer.value = undefined
      const value = await request()
      if (mine === questions)
        answer.value = value
    },
  })
  answer.ask()
  return answer
}

import type { Page } from '../../../ui/list/pagedList'
import type { Latest } from '../../../ui/page/latest'
import { watch } from 'vue'
import { $register } from '../../../shell/nationalRegister'
import { latest } from '../../../ui/page/latest'

/** A request that needs the result of an earlier one. Until there is one, it isn't sent and its value stays `undefined`. */
export function next<A, B>(earlier: Latest<A>, request: (answer: NonNullable<A>) => Promise<B>): Latest<B | undefined> {
  const answer = latest(async () => earlier.value ? await request(earlier.value) : undefined)
  watch(earlier, () => answer.ask())
  return answer
}

/** The rows of one page from the national register. */
export async function rowsOf<T>(operation: string, asked: object) {
  return (await $register.post<Page<T> | null>(operation, asked))?.result ?? []
}

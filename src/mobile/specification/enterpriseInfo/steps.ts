import type { Page } from '../../../ui/list/pagedList'
import type { Latest } from '../../../ui/page/latest'
import { watch } from 'vue'
import { $register } from '../../../shell/nationalRegister'
import { latest } from '../../../ui/page/latest'

/** What can only be asked for with the answer to something else. Without that it has none, and stays unknown until then. */
export function next<A, B>(earlier: Latest<A>, request: (answer: NonNullable<A>) => Promise<B>): Latest<B | undefined> {
  const answer = latest(async () => earlier.value ? await request(earlier.value) : undefined)
  watch(earlier, () => answer.ask())
  return answer
}

/** The rows of a page of the register. */
export async function rowsOf<T>(operation: string, asked: object) {
  return (await $register.post<Page<T> | null>(operation, asked))?.result ?? []
}
